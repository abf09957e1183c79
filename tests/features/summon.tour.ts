import type { Hint } from '../../tools/tour/hints.ts';

export default {
  ways: {
    zhaohuan8: ['imgSummon', 'btn10', 'wait 12000'],
    zhaohuan3: ['imgSummon', 'listWish#3'],
    xianzhi2: ['imgSummon', 'btnWish', 'btnTrans'],
  },
} satisfies Hint;
