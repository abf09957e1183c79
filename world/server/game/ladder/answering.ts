import type { Player } from '../kit/index.ts';
import { Refusal } from '../kit/refusals.ts';

type Coded = '31.21' | '31.23' | '31.30' | '31.31' | '31.209' | '31.211' | '31.218';

/** Where one command asks for many things, each is refused in its own answer. `serve` has to check before it changes anything. */
export function answering(player: Player, answer: Coded, serve: () => void): void {
  try {
    serve();
  } catch (error) {
    if (!(error instanceof Refusal)) throw error;
    player.send(answer, { thecode: error.code });
  }
}
