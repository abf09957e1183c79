/*
 * Checks that 100 gifts of gold in a row make the shops' dots be worked out once and not 100
 * times. A wrapper around their check counts and times the calls, and still gives the real answer.
 */
import { Coin, give } from '../../world/server/game/kit/index.ts';
import { Game } from '../harness/Game.ts';
import { openWorld } from '../harness/World.ts';
import type { BenchRow } from './row.ts';

export const rows: BenchRow[] = [
  {
    name: 'how often a burst of 100 changes of wealth works out the dots of all shops',
    goal: 'once',
    async run() {
      const world = await openWorld();
      const game = await Game.enter(world, { username: 'veteran' });
      await game.pass(5000); // until the arenas have answered what a login asks them
      const { dots } = game.managers.shopManager as unknown as { dots: { check(entries: unknown): boolean } };
      const check = dots.check.bind(dots);
      let [value, ms] = [0, 0];
      dots.check = (entries) => {
        const start = performance.now();
        const isLit = check(entries);
        ms += performance.now() - start;
        value++;
        return isLit;
      };
      // No game time passes between the gifts; the second after them leaves room for whatever they
      // have put off.
      for (let i = 0; i < 100; i++) give(game.player!, [Coin.GOLD, 1]);
      await game.pass(1000);
      await world.close();
      return { value, text: `${value} (${ms.toFixed(2)} ms)`, ok: value === 1 };
    },
  },
];
