/*
 * Scrolls listSys until the entry of the realm can be tapped.
 */
import type { Hint } from '../../tools/tour/hints.ts';

export default {
  ways: {
    yuansumijing: ['btnTrain', 'drag listSys#4 0,-500', 'wait 1000', '六系轮流当值，各守一关'],
  },
} satisfies Hint;
