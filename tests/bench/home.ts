import { Game } from '../harness/Game.ts';
import { openWorld } from '../harness/World.ts';
import type { BenchRow } from './row.ts';

const GOAL = 1;
const STEPS = 2000;
const ROUNDS = 5;

/** Drags the city about as a finger does, a frame a step; gives the ms for each. */
function drag({ engine: { advance, pointer } }: Game): number {
  const start = performance.now();
  pointer.press(375, 700);
  for (let step = 1; step <= STEPS; step++) {
    pointer.move(375 + 300 * Math.sin(step / 40), 700 + 60 * Math.cos(step / 25));
    advance(16);
  }
  pointer.release(375, 700);
  return (performance.now() - start) / STEPS;
}

export const rows: BenchRow[] = [
  {
    name: 'a step of dragging the city, all that lives in it included',
    goal: `at most ${GOAL} ms of script`,
    async run() {
      const world = await openWorld();
      const game = await Game.enter(world);
      await game.pass(3000);
      drag(game);
      const value = Math.min(...Array.from({ length: ROUNDS }, () => drag(game)));
      await world.close();
      return { value, text: `${value.toFixed(3)} ms`, ok: value <= GOAL };
    },
  },
];
