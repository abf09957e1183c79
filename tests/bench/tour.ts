import { tour } from '../../tools/tour/tour.ts';
import { bundleClient } from '../harness/program.ts';
import { workTime } from '../workTime.ts';
import { inTime } from './rowInTime.ts';

const GOAL = 30_000;
const STEPS = 1000;

export const rows = [
  inTime({
    name: 'a thousand steps of the tour, as the veteran in bad weather',
    most: GOAL,
    async measure() {
      bundleClient();
      const start = workTime();
      const { steps, reached } = await tour({ username: 'veteran', weather: 'bad', seed: 1, steps: STEPS });
      const ms = (workTime() - start) * (STEPS / steps);
      return [ms, `through ${reached.length} screens`];
    },
  }),
];
