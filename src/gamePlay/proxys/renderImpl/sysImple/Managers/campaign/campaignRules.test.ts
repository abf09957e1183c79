/*
 * Pins down the arithmetic of the campaign rules with small invented tables, so that rounding,
 * caps and bounds show up as plain numbers.
 */
import { expect, test } from 'vitest';
import { chestIndex, chestSteps, iconsFor, quickBattles, yieldsOf } from './campaignRules.ts';

test('a coin flies for every ten minutes begun, from one to twenty', () => {
  expect([0, 5, 30, 35, 200, 900].map(iconsFor)).toEqual([1, 1, 3, 4, 20, 20]);
});

test('the chest is at the first step that is not full yet', () => {
  const steps = chestSteps('600_2|60_1|3600_3');
  // The steps sort to 60, 600 and 3600 s. 59,999 ms is floored to 59 s and stays at step 0; 9,000
  // s is past them all and keeps the last.
  expect([0, 59_999, 60_000, 3_599_000, 9_000_000].map((ms) => chestIndex(steps, ms))).toEqual([0, 0, 1, 2, 2]);
});

test('bonuses add up before they raise a yield, which is rounded down', () => {
  const stage = { goldEff: 50, cardExpEff: 100, expEff: 19, orderEff: 1 };
  const vip = { huntGoldRate: 1500, huntCardExp: 1000, huntExpRate: 500 };
  // Gold is 50 × 12,000 / 10,000 = 60, and exp is 19 × 1.05 = 19.95, cut to 19.
  expect(yieldsOf(stage, vip, { gold: 500, heroExp: 500 })).toEqual({ gold: 60, heroExp: 115, exp: 19, energy: 1 });
});

test.each([
  [0, 0, false, { free: 3, paid: 7, price: 50 }],
  [3, 2, true, { free: 0, paid: 10, price: 100 }],
  [3, 9, false, { free: 0, paid: 0, price: 200 }],
])('quick battles after %i free and %i paid ones, event: %s', (quickdaytimes, quickdaytimesbuy, event, left) => {
  // In the second row 5 + 2 + 5 paid ones less 2 leave 10, at 50 + 2 × 25 = 100.
  const parameters: Record<number, number> = { 20: 2, 110: 5, 330: 5, 792: 50, 793: 25, 794: 200 };
  const more = { free: 1, paid: 2, event };
  expect(quickBattles({ quickdaytimes, quickdaytimesbuy }, (id) => parameters[id]!, more)).toMatchObject(left);
});
