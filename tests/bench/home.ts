/*
 * Times a frame while the city is dragged, measured in several rounds within one game. The result
 * goes to `inTime` together with the speed of the machine, as the goal is in ms and not a ratio.
 */
import { Game } from '../harness/Game.ts';
import { openWorld } from '../harness/World.ts';
import { inTime, repeated, timed } from './rowInTime.ts';

const GOAL = 1;
const STEPS = 2000;
const ROUNDS = 5;

/** Drags the city about as a finger does, a frame a step. */
function drag({ engine: { advance, pointer } }: Game): void {
  pointer.press(375, 700);
  for (let step = 1; step <= STEPS; step++) {
    pointer.move(375 + 300 * Math.sin(step / 40), 700 + 60 * Math.cos(step / 25));
    advance(16);
  }
  pointer.release(375, 700);
}

export const rows = [
  inTime({
    name: 'a step of dragging the city, all that lives in it included',
    most: GOAL,
    async measure() {
      const world = await openWorld();
      const game = await Game.enter(world);
      await game.pass(3000);
      // A first round that isn't timed, so that what happens only once doesn't count.
      drag(game);
      const rounds = await repeated(ROUNDS, () => timed(() => drag(game)));
      await world.close();
      // With five rounds this is index 2, the middle one. Its time is for the whole drag, hence
      // the division by 2000 steps.
      const { here, speed } = rounds[ROUNDS >> 1]!;
      return { here: here / STEPS, speed };
    },
  }),
];
