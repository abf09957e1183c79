/*
 * Lists the taps that lead from a freshly opened bag to item windows, pausing before a row is
 * touched.
 */
import type { Hint } from '../../tools/tour/hints.ts';

const FIRST_BOX = ['btnBag', 'wait 700', 'listItems.imgCtn'];
const FRAGMENTS = ['btnBag', '碎片', 'wait 700', 'listItems.imgCtn#2'];

export default {
  ways: {
    boxtips2: [...FIRST_BOX, 'btnDone'],
    daojutips5: ['btnBag', 'wait 700', 'listItems.imgCtn#4'],
    hecheng3: [...FRAGMENTS, 'btnComp'],
    chushoutips: [...FRAGMENTS, 'btnMelt'],
  },
} satisfies Hint;
