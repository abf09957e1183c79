import { Game } from '../harness/Game.ts';
import { openWorld } from '../harness/World.ts';
import { type BenchRow, median } from './row.ts';

const ROUNDS = 15;
/** Below this, in ms, it doesn't matter how the two compare. */
const UNFELT = 4;

export const rows: BenchRow[] = [
  {
    name: 'opening a tower of 500 floors near its top, against one of 10',
    goal: 'at most 1.5×, with figures for the floors in sight only',
    async run() {
      const world = await openWorld();
      const game = await Game.enter(world, { username: 'veteran' });
      const tower = game.managers.practiceTower!;
      await game.open(tower);
      const keeper = tower.keeperOf(1);
      tower.keeperOf = () => keeper;
      const open = (floors: number) => {
        tower.closeMe();
        Object.defineProperty(tower, 'floorCount', { value: floors, configurable: true });
        tower.myInfo = { ...tower.myInfo, topfloor: floors - 2 };
        const start = performance.now();
        tower.openMe();
        return performance.now() - start;
      };
      const times = Array.from({ length: ROUNDS }, () => [open(10), open(500)] as const);
      const [small, large] = [median(times.map(([ms]) => ms)), median(times.map(([, ms]) => ms))];
      const cells = tower.view.listTower.cells.length;
      await world.close();
      const value = large / small;
      const text = `${value.toFixed(2)}× (${large.toFixed(2)} ms; ${cells} floors built)`;
      return { value, text, ok: (value <= 1.5 || large < UNFELT) && cells < 10 };
    },
  },
];
