/*
 * Checks how the bar fills before, between, on and past the goals.
 */
import { expect, test } from 'vitest';
import { trackFill } from './treasureTrack.ts';

test.each([
  { paid: 0, length: 50, next: 0 },
  { paid: 300, length: 25, next: 0 },
  { paid: 600, length: 50, next: 1 },
  { paid: 1800, length: 110, next: 1 },
  // two draws for the same money
  { paid: 3000, length: 290, next: 3 },
  { paid: 99_999, length: 410, next: -1 },
])('$paid paid in fills $length of the bar', ({ paid, ...fill }) => {
  // Paying 1800 fills the first 50 and half of the next 120, which makes 110.
  expect(trackFill([600, 3000, 3000, 6800], paid, 50, 120)).toEqual(fill);
});
