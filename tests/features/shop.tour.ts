/*
 * Gives the ordered names and labels that lead to two keys.
 */
import type { Hint } from '../../tools/tour/hints.ts';

export default {
  ways: {
    daojugoumai: ['imgShop', '道具商店', '免费'],
    shop3: ['imgShop', 'btnAutoSets'],
  },
} satisfies Hint;
