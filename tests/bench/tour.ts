/*
 * Times a tour with a fixed seed, after the client has been bundled, so that bundling is not part
 * of it.
 */
import { tour } from '../../tools/tour/tour.ts';
import { bundleClient } from '../harness/program.ts';
import { inTime, timed } from './rowInTime.ts';

const GOAL = 30_000;
const STEPS = 1000;

export const rows = [
  inTime({
    name: 'a thousand steps of the tour, as the veteran in bad weather',
    most: GOAL,
    async measure() {
      await bundleClient();
      const { result, here, speed } = await timed(() =>
        tour({ username: 'veteran', weather: 'bad', seed: 1, steps: STEPS }),
      );
      const { steps, reached } = result;
      // Scaled to STEPS: 24 s for 800 steps count as 30 s.
      return { here: here * (STEPS / steps), speed, more: `through ${reached.length} screens` };
    },
  }),
];
