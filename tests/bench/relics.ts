/*
 * Counts how often the red dot checks of five managers run when 100 items arrive one by one. It
 * wraps `RDBinder.checkAll` in the running game, gives the items, lets time pass and takes the
 * highest count of the five.
 */
import { give } from '../../world/server/game/kit/index.ts';
import { Game } from '../harness/Game.ts';
import { openWorld } from '../harness/World.ts';
import type { BenchRow } from './row.ts';

const GLUE = 300023;
const OWNERS = ['relicmanager', 'xingpanManager', 'museumManager', 'prayManager', 'ruinsManager'] as const;

export const rows: BenchRow[] = [
  {
    name: 'how often a burst of 100 items works out a dot of the relics, the star chart or the museum',
    goal: 'once',
    async run() {
      const world = await openWorld();
      const game = await Game.enter(world, { username: 'veteran' });
      // Lets checks still due from entering run before the counting starts.
      await game.pass(1000);
      const { RDBinder } = game.module<{ RDBinder: { checkAll(owner: object, checks: unknown): void } }>(
        'src/gamePlay/proxys/renderImpl/sysImple/Managers/redDot/RDBinder.ts',
      );
      const owners: unknown[] = OWNERS.map((name) => game.managers[name]);
      const { checkAll } = RDBinder;
      const runs = owners.map(() => 0);
      let ms = 0;
      RDBinder.checkAll = (owner: object, checks: unknown) => {
        const start = performance.now();
        checkAll(owner, checks);
        // Other owners are checked as usual, but neither counted nor timed.
        if (!owners.includes(owner)) return;
        runs[owners.indexOf(owner)]!++;
        ms += performance.now() - start;
      };
      for (let i = 0; i < 100; i++) give(game.player!, [GLUE, 1]);
      await game.pass(1000);
      await world.close();
      // Counts of 1, 0, 1, 1, 0 give 1 and pass; a single 2 fails, and so does a burst that none
      // of the five reacts to.
      const value = Math.max(...runs);
      return { value, text: `${value} (${ms.toFixed(2)} ms)`, ok: value === 1 };
    },
  },
];
