/*
 * Gives the tour the taps that lead to each view; the first way also waits for a reveal.
 */
import type { Hint } from '../../tools/tour/hints.ts';

export default {
  ways: {
    zhaohuan8: ['imgSummon', 'btn10', 'wait 12000'],
    zhaohuan3: ['imgSummon', 'listWish#3'],
    xianzhi2: ['imgSummon', 'btnWish', 'btnTrans'],
    xianzhi4: ['imgSummon', 'btnWish', 'btnStar'],
    shop2: ['imgSummon', 'btnWish', 'btnShop'],
    dianjiang2: ['imgSummon', '点将', 'btnSelect'],
  },
} satisfies Hint;
