import { tour } from '../../tools/tour/tour.ts';
import { bundleClient } from '../harness/program.ts';
import type { BenchRow } from './row.ts';

const GOAL = 30;
const STEPS = 1000;

export const rows: BenchRow[] = [
  {
    name: 'a thousand steps of the tour, as the veteran in bad weather',
    goal: `under ${GOAL} s`,
    async run() {
      bundleClient();
      const start = performance.now();
      const { steps, reached } = await tour({ username: 'veteran', weather: 'bad', seed: 1, steps: STEPS });
      const value = ((performance.now() - start) / 1000) * (STEPS / steps);
      return { value, text: `${value.toFixed(1)} s, through ${reached.length} screens`, ok: value < GOAL };
    },
  },
];
