/*
 * Gives the ordered taps to the temple, to its point 5 and the reports there.
 */
import type { Hint } from '../../tools/tour/hints.ts';

const temple = ['btnCross', 'listRifts.imgBgLeft#4'];

export default {
  ways: {
    xingkongshendian: temple,
    xingkongshendian1: [...temple, 'point5'],
    xingkongshendian2: [...temple, 'point5', 'btnReport'],
  },
} satisfies Hint;
