/*
 * Checks how many days a period has after today: a Monday leaves 6 in its week, and February
 * leaves 28 in 2028, a leap year, but 27 in 2100.
 */
import { expect, test } from 'vitest';
import { LimitShopType } from './LimitShopCmd.ts';
import { daysLeftOf } from './limitShopRules.ts';

test.each([
  ['WEEK', '2025-06-02', 6],
  ['WEEK', '2025-06-08', 0],
  ['MONTH', '2025-12-31', 0],
  ['MONTH', '2028-02-01', 28],
  ['MONTH', '2100-02-01', 27],
] as const)('the %s of %s has %i more days', (type, day, left) => {
  expect(daysLeftOf(LimitShopType[type], new Date(`${day}T21:30`).getTime() / 1000)).toBe(left);
});
