/*
 * Checks the length of the bar under the chests and the percentage made from a place in a ranking.
 */
import { expect, test } from 'vitest';
import { percentOf, trackShare } from './teamArenaRules.ts';

test.each([
  [0, 0],
  [2, 25],
  [4, 50],
  [7, 105],
  [10, 160],
  [11, 210],
])('after %i matches the bar under two chests is %i long', (matches, length) => {
  // The middles of two chests 100 wide and 10 apart lie at 50 and 160; 7 matches, halfway from 4
  // to 10, reach 105.
  expect(trackShare([4, 10], matches, 100, 10) * 210).toBeCloseTo(length);
});

test('the first of many has a percentage too, and who has no place has none', () => {
  // Place 1 of 300 is a third of a percent but counts as 1, while 187 gives 62.3 and is cut to 62.
  expect([1, 187, 300, 0].map((place) => percentOf(place, 300))).toEqual([1, 62, 100, 0]);
});
