/*
 * Gives two ways the steps that lead to them.
 */
import type { Hint } from '../../tools/tour/hints.ts';

export default {
  ways: {
    chengzhanglibao: ['btnWonderful', '成长礼包'],
    yingxiongbeibao2: ['btnCharge', 'growUpBtn', 'imgSelectedHero'],
  },
} satisfies Hint;
