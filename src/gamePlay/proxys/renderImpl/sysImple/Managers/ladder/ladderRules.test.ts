/*
 * Checks how the price of a further challenge rises and how a change of place is told.
 */
import { expect, test } from 'vitest';
import { LadderParam, NO_COUNTS, priceOf, rankChange } from './ladderRules.ts';

test('each challenge costs more than the one before, up to the highest price', () => {
  const prices: Record<number, number> = {
    [LadderParam.PRICE]: 10,
    [LadderParam.PRICE_RISE]: 10,
    [LadderParam.TOP_PRICE]: 50,
  };
  // After 4 purchases 10 + 10 * 4 is exactly the top price; after 5 it would be 60 and is held at
  // 50.
  const paid = [0, 1, 4, 5].map((fightbuytime) => priceOf({ ...NO_COUNTS, fightbuytime }, (id) => prices[id]!));
  expect(paid).toEqual([10, 20, 50, 50]);
});

test.each([
  [-1, -1, { value: '暂无' }],
  [-1, 80, { value: 80 }],
  [120, -1, { value: 120, change: 380 }],
  [80, 80, { value: 80 }],
  [70, 80, { value: 70, change: 10 }],
])('place %i after %i is shown as %o', (rank, rankbefore, shown) => {
  expect(rankChange({ rank, rankbefore }, 500)).toEqual(shown);
});
