import type { CsArenaCmd } from '#features/csArena/CsArenaCmd';
import type { LadderCmd } from '#features/ladder/LadderCmd';
import type { Player } from '../kit/index.ts';
import { Refusal } from '../kit/refusals.ts';

type Coded =
  | (typeof LadderCmd)['RET_INFO' | 'RET_CHA' | 'RET_BUYTIME' | 'RET_VOTE']
  | (typeof CsArenaCmd)['RET_ARENA_INFO' | 'RET_FIGHT' | 'MSG_RWD'];

/** Where one command asks for many things, each is refused in its own answer. `serve` has to check before it changes anything. */
export function answering(player: Player, answer: Coded, serve: () => void): void {
  try {
    serve();
  } catch (error) {
    if (!(error instanceof Refusal)) throw error;
    player.send(answer, { thecode: error.code });
  }
}
