/*
 * Opens a browser page that uploads the picture repeatedly, and reports the median upload time,
 * scaled by the speed of this machine.
 */
import { openPage } from '../../tools/browser/page.ts';
import { median } from './row.ts';
import { inTime, timed } from './rowInTime.ts';

const SIDE = 2048;
const GOAL = 8;

export const rows = [
  inTime({
    name: `bringing a picture of ${SIDE} × ${SIDE} to the graphics card`,
    most: GOAL,
    async measure() {
      const page = await openPage('tests/bench/pictures-page.ts', { width: 320, height: 200 });
      // `timed` serves only for the speed here: its own duration would include painting and
      // decoding. At a speed of 0.8, a median of 10 ms counts as 8 and just passes.
      const { result: times, speed } = await timed(() =>
        page.evaluate(
          (side) => (globalThis as unknown as { measure(side: number): Promise<number[]> }).measure(side),
          SIDE,
        ),
      );
      await page.context().browser()?.close();
      return { here: median(times), speed };
    },
  }),
];
