/*
 * Opens the same tower panel by turns with 10 and with 500 floors, and compares the medians. It
 * also demands that fewer than 10 floors are built.
 */
import { Game } from '../harness/Game.ts';
import { openWorld } from '../harness/World.ts';
import { atMostTimes, type BenchRow, compared, median } from './row.ts';

const ROUNDS = 15;
const GOAL = 1.5;

export const rows: BenchRow[] = [
  {
    name: 'opening a tower of 500 floors near its top, against one of 10',
    goal: `${atMostTimes(GOAL)}; with figures for the floors in sight only`,
    async run() {
      const world = await openWorld();
      const game = await Game.enter(world, { username: 'veteran' });
      const tower = game.managers.practiceTower;
      await game.open(tower);
      const keeper = tower.keeperOf(1);
      // Each floor gets the keeper of the first, so the made-up floors need none of their own.
      tower.keeperOf = () => keeper;
      const open = (floors: number) => {
        tower.closeMe();
        // Has to be configurable, or the next call could not set another count.
        Object.defineProperty(tower, 'floorCount', { value: floors, configurable: true });
        tower.myInfo = { ...tower.myInfo, topfloor: floors - 2 };
        const start = performance.now();
        tower.openMe();
        return performance.now() - start;
      };
      // The large tower comes second, so the cells counted below are those of 500 floors.
      const times = Array.from({ length: ROUNDS }, () => [open(10), open(500)] as const);
      const [small, large] = [median(times.map(([ms]) => ms)), median(times.map(([, ms]) => ms))];
      const cells = tower.view.listTower.cells.length;
      await world.close();
      const { value, text, ok } = compared(large, small, GOAL);
      return { value, text: `${text}; ${cells} floors built`, ok: ok && cells < 10 };
    },
  },
];
