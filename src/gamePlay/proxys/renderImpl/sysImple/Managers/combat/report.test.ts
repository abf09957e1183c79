/*
 * Pins how splitChange rounds each share upwards, cuts off shares that overshoot, and leaves the
 * remainder to the last part.
 */
import { expect, test } from 'vitest';
import { splitChange } from './report.ts';

test.each([
  [-1000, [3000, 3000, 4000], [-300, -300, -400]],
  [-7, [3333, 3333, 3334], [-2, -2, -3]],
  [1, [3000, 3000, 4000], [1, 0, 0]],
  [-100, [8000, 8000, 8000], [-80, -20, 0]],
  [-100, [], [0, 0, -100]],
])('%i by the shares %j comes as %j', (change, shares, parts) => {
  expect(splitChange(change, shares, 3)).toEqual(parts);
});
