import type { Point, Sprite } from '#engine';
import type { Game } from '../harness/Game.ts';

export const middleOf = (node: Sprite): Point => node.toGlobal({ x: node.width / 2, y: node.height / 2 });

/**
 * Taps these places in turn, whatever is there by then, as somebody does who knows them by heart and has a slow line. `every` and
 * `delay` are in ms.
 */
export async function tapByHeart(
  game: Game,
  places: Point[],
  rounds: number,
  every: number,
  delay: number,
): Promise<void> {
  game.world.game.faults.delay = delay;
  for (let round = 0; round < rounds; round++) {
    for (const { x, y } of places) {
      game.engine.pointer.press(x, y);
      game.engine.pointer.release(x, y);
      await game.pass(every);
    }
  }
}
