/*
 * Tells the tour that `kuafuSum` is reached by tapping `btnCross`, then `btnCSSum`.
 */
import type { Hint } from '../../tools/tour/hints.ts';

export default {
  ways: {
    kuafuSum: ['btnCross', 'btnCSSum'],
  },
} satisfies Hint;
