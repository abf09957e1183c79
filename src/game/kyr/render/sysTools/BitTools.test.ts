/*
 * Sets and clears bits past the 32nd and past the safe integers, and tests masks.
 */
import { expect, test } from 'vitest';
import { BitTools } from './BitTools.ts';

test('bits are read and changed at every position, and the others stay', () => {
  const far = 2 ** 40;
  // All 64 bits are set: no number holds this exactly, so it goes in and comes back as text.
  const farther = '18446744073709551615';
  expect([BitTools.getBit(5, 2), BitTools.getBit(5, 1), BitTools.getBit(5, 40), BitTools.getBit(far, 40)]).toEqual([
    1, 0, 0, 1,
  ]);
  expect([BitTools.setBit(0, 40, 1), BitTools.setBit(far, 40, 0), BitTools.setBit(far, 3, 1)]).toEqual([
    far,
    0,
    far + 8,
  ]);
  expect([BitTools.getBit(farther, 63), BitTools.setBit(farther, 0, 0)]).toEqual([1, '18446744073709551614']);
  expect([BitTools.isSet(12, 4), BitTools.isSet(12, 3)]).toEqual([true, false]);
});
