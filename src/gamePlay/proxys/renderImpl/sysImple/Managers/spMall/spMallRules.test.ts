/*
 * Checks how two groups gather in one inner group: by sum, by maximum, or for ever as soon as one
 * of them never ends.
 */
import { expect, test } from 'vitest';
import { withInnerGroups } from './spMallRules.ts';

test.each([
  [true, 300, 900],
  [false, 300, 600],
  [true, -1, -1],
])('an inner group whose times add (%s) has 600 s and %d s as %d s', (adds, second, expected) => {
  const rows = [1, 2].map((spId) => ({ spId, actCnt: 0, subId: 9 }));
  const told = new Map([600, second].map((end, i) => [i + 1, { count: 1, end, adds }]));
  // The first result is dropped on purpose. Had this call written into `told`, the next would
  // start from 900 and give 1800 in the first case.
  withInnerGroups(told, rows, 0);
  expect(withInnerGroups(told, rows, 0).get(9)?.end).toBe(expected);
});
