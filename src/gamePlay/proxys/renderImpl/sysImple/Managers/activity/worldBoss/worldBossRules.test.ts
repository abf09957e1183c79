/*
 * Checks what multiplier and what fill of the bar a damage gives, just below, on and beyond the
 * brackets' edges.
 */
import { expect, test } from 'vitest';
import { fillOf, multiplierOf } from './worldBossRules.ts';

const rows = [
  { subType: 1, key1: 1, key2: 320150, key4: 0 },
  ...[100, 500, 900].map((key1) => ({ subType: 2, key1, key2: key1 + 400, key4: 0 })),
  // the same bracket in another period
  { subType: 2, key1: 900, key2: 1300, key4: 0 },
];

// 400 lies in the bracket from 100 to 500, so (400 - 100) / 400 gives 0.75.
test.each([
  [99, 0, 0],
  [100, 1, 0],
  [400, 1, 0.75],
  [500, 2, 0],
  [900, 3, 1],
  [5000, 3, 1],
])('a damage of %d multiplies the prize by %d and fills the bar to %d', (damage, multiplier, fill) => {
  expect([multiplierOf(rows, damage), fillOf(rows, damage)]).toEqual([multiplier, fill]);
});
