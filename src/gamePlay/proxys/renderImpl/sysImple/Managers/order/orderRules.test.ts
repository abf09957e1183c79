/*
 * Checks the automatic pick and the price of hurrying with plain numbers instead of real heroes
 * and parameters.
 */
import { expect, test } from 'vitest';
import { hurryPrice, pickSquad } from './orderRules.ts';

/** Heroes as camp and star: 15 is one of camp 1 with five stars. */
const heroes = (...codes: number[]) => codes.map((code) => ({ Camp: Math.floor(code / 10), Star: code % 10 }));

// Each row gives the camps, the star, the places, the free heroes and the expected squad in order.
// In the second, nobody of camp 1 has five stars, so 13 goes as the weakest; camp 2 then supplies
// 25, the weakest with five.
test.each([
  ['of any camp, the weakest that reaches the star', [-1], 4, 2, [13, 25, 34], [34]],
  ['the star comes from a camp that is asked for anyway', [1, 2], 5, 3, [13, 14, 23, 26, 25, 35], [13, 25]],
  ['one more is taken for the star', [1], 5, 2, [13, 26, 25], [13, 25]],
  ['but not beyond the places', [1], 5, 1, [13, 25], [13]],
  ['the star stays unmet', [1], 9, 2, [14, 13], [13]],
  ['nobody goes twice', [1, 1, -1], 0, 3, [13, 14, 25], [13, 14, 25]],
  ['a camp without a hero leaves nobody', [1, 3], 0, 3, [13, 25], []],
])('the automatic pick: %s', (_, reqType, reqQua, maxNum, free, picked) => {
  expect(pickSquad({ reqType, reqQua, maxNum }, heroes(...free))).toEqual(heroes(...picked));
});

// Only full steps count: 1199 seconds hold one step of 600, so 10 + 5 = 15, while 1200 hold two
// and cost 20.
test('hurrying gets cheaper in steps', () => {
  const parameters: Record<number, number> = { 342: 10, 343: 600, 344: 5 };
  expect([1, 1199, 1200].map((left) => hurryPrice(left, (id) => parameters[id]!))).toEqual([10, 15, 20]);
});
