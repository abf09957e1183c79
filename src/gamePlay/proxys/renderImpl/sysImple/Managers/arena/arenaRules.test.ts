/*
 * Pins down the edges of the chest bar and of the reward bands.
 */
import { expect, test } from 'vitest';
import { bandOf, chestProgress } from './arenaRules.ts';

// For 15 fights two chests are passed and half of the way from 10 to 20 is done: (2 + 0.5) / 4 =
// 0.625.
test.each([
  [0, 0, 4],
  [2, 0.125, 4],
  [4, 0.25, 10],
  [15, 0.625, 20],
  [99, 1, 30],
])('after %i fights the bar is at %f, on the way to %i', (fights, share, goal) => {
  expect(chestProgress([4, 10, 20, 30], fights)).toEqual({ share, goal });
});

test('a place belongs to the first band that reaches it, and no place to none', () => {
  const bands = [1, 2, 3, 10].map((id) => ({ id }));
  expect([-1, 0, 3, 4, 10, 11].map((place) => bandOf(bands, place)?.id)).toEqual([
    undefined,
    undefined,
    3,
    10,
    10,
    undefined,
  ]);
});
