/*
 * Compares the time per erasing move on a large and a small layer. The large one has 25 times the
 * area but may take at most 1.5 times as long, so the cost of a move must hardly depend on the
 * layer's size.
 */
import { Cover } from '#features/miniGame/mini/Cover';
import type { BenchRow } from './row.ts';

const GOAL = 1.5;
const MOVES = 5000;

/** How long a move of the tool takes on a square layer, in ms. */
function timeOf(side: number): number {
  const cover = new Cover(side, side, null);
  const start = performance.now();
  // The remainders keep the 100 × 50 tool inside the layer: with a side of 150, x stays within 0
  // to 49 and y within 0 to 99. The side must be above 100.
  for (let i = 0; i < MOVES; i++) cover.erase((i * 37) % (side - 100), (i * 53) % (side - 50), 100, 50);
  return (performance.now() - start) / MOVES;
}

export const rows: BenchRow[] = [
  {
    name: 'erasing: judging a move on a layer of 750 × 750 against one of 150 × 150',
    goal: `at most ${GOAL}×`,
    async run() {
      // Interruptions only add time, so the fastest of three runs, each on a fresh layer, counts.
      const best = (side: number) => Math.min(timeOf(side), timeOf(side), timeOf(side));
      const [large, small] = [best(750), best(150)];
      const value = large / small;
      return {
        value,
        text: `${value.toFixed(2)}× (${large.toFixed(4)} ms against ${small.toFixed(4)} ms)`,
        ok: value <= GOAL,
      };
    },
  },
];
