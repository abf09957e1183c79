import { openPage } from '../../tools/browser/page.ts';
import { type BenchRow, median } from './row.ts';

const SIDE = 2048;
const GOAL = 8;

export const rows: BenchRow[] = [
  {
    name: `bringing a picture of ${SIDE} × ${SIDE} to the graphics card`,
    goal: `at most ${GOAL} ms of script`,
    async run() {
      const page = await openPage('tests/bench/pictures-page.ts', { width: 320, height: 200 });
      const times = await page.evaluate(
        (side) => (globalThis as unknown as { measure(side: number): Promise<number[]> }).measure(side),
        SIDE,
      );
      await page.context().browser()?.close();
      const value = median(times);
      return { value, text: `${value.toFixed(1)} ms`, ok: value <= GOAL };
    },
  },
];
