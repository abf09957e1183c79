import { expect, test } from 'vitest';
import { trackShare } from './teamArenaRules.ts';

test.each([
  [0, 0],
  [2, 25],
  [4, 50],
  [7, 105],
  [10, 160],
  [11, 210],
])('after %i matches the bar under two chests is %i long', (matches, length) => {
  expect(trackShare([4, 10], matches, 100, 10) * 210).toBeCloseTo(length);
});
