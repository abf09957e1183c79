import { Game } from '../harness/Game.ts';
import { openWorld } from '../harness/World.ts';
import { workTime } from '../workTime.ts';
import { inTime } from './rowInTime.ts';

const GOAL = 1;
const STEPS = 2000;
const ROUNDS = 5;

/** Drags the city about as a finger does, a frame a step; gives the ms for each. */
function drag({ engine: { advance, pointer } }: Game): number {
  const start = workTime();
  pointer.press(375, 700);
  for (let step = 1; step <= STEPS; step++) {
    pointer.move(375 + 300 * Math.sin(step / 40), 700 + 60 * Math.cos(step / 25));
    advance(16);
  }
  pointer.release(375, 700);
  return (workTime() - start) / STEPS;
}

export const rows = [
  inTime({
    name: 'a step of dragging the city, all that lives in it included',
    most: GOAL,
    async measure() {
      const world = await openWorld();
      const game = await Game.enter(world);
      await game.pass(3000);
      drag(game);
      const ms = Math.min(...Array.from({ length: ROUNDS }, () => drag(game)));
      await world.close();
      return [ms];
    },
  }),
];
