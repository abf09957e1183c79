/*
 * Compares the time of a frame while the guild war's map is dragged with one while the city is
 * dragged. Both go through the same `drag` in one game, the city first, since opening the clan
 * battle's manager changes what lies under the pointer. The row divides the second time by the
 * first, so the speed of the machine largely cancels out.
 */
import { Game } from '../harness/Game.ts';
import { openWorld } from '../harness/World.ts';
import type { BenchRow } from './row.ts';

const GOAL = 2;
const STEPS = 1000;
const ROUNDS = 5;

/** The quickest of some rounds of dragging to and fro, far enough for cities to come into sight; in ms a frame. */
function drag({ engine: { advance, pointer } }: Game): number {
  const round = () => {
    const start = performance.now();
    pointer.press(375, 860);
    for (let step = 1; step <= STEPS; step++) {
      // The path begins where the press was: x swings between 15 and 735, y between 860 and 60, at
      // different paces.
      pointer.move(375 + 360 * Math.sin(step / 30), 860 - 400 * (1 - Math.cos(step / 45)));
      advance(16);
    }
    pointer.release(375, 860);
    return (performance.now() - start) / STEPS;
  };
  return Math.min(...Array.from({ length: ROUNDS }, round));
}

export const rows: BenchRow[] = [
  {
    name: "a frame of dragging the guild war's map, against one of the city",
    goal: `at most ${GOAL}×`,
    async run() {
      const world = await openWorld();
      const game = await Game.enter(world, { username: 'veteran' });
      await game.pass(3000);
      const city = drag(game);
      await game.open(game.managers.clanBattleManager);
      await game.pass(3000);
      const map = drag(game);
      await world.close();
      const value = map / city;
      const text = `${value.toFixed(2)}× (${map.toFixed(3)} ms against ${city.toFixed(3)} ms)`;
      return { value, text, ok: value <= GOAL };
    },
  },
];
