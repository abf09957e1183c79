import { Game } from '../harness/Game.ts';
import { openWorld } from '../harness/World.ts';
import type { BenchRow } from './row.ts';

/** Pictures that nobody shows any more are let go by timers of their own. */
const UNTIL_PICTURES_GO = 600_000;

/** By these any open window stays up to date, however many mines it lists. */
const UPKEEP = 2;

export const rows: BenchRow[] = [
  {
    name: 'the timers that a list of mines and a detail add to the page, and those left after closing',
    goal: `at most the detail's own ${UPKEEP}, and none`,
    async run() {
      const world = await openWorld();
      const game = await Game.enter(world, { username: 'veteran' });
      const mines = game.managers.dragonVeinManager;
      async function timersAfter(step: () => unknown): Promise<number> {
        await step();
        await game.pass(3000);
        return game.engine.clock.pending;
      }
      const before = await timersAfter(() => game.skip(UNTIL_PICTURES_GO));
      const page = await timersAfter(() => game.open(mines));
      await game.tap('btnSearch');
      const all = await timersAfter(() => game.row('listVacant', 0).tap('oper'));
      mines.closeMe();
      const after = await timersAfter(() => game.skip(UNTIL_PICTURES_GO));
      await world.close();
      const [added, left] = [all - page, after - before];
      return {
        value: added + left,
        text: `${added} and ${left}`,
        ok: added <= UPKEEP && left <= 0,
      };
    },
  },
];
