/*
 * Lists, by name, the taps that lead to the windows of the towers. The longer ways extend the two
 * beginnings that they share.
 */
import type { Hint } from '../../tools/tour/hints.ts';

export const TOWERS = ['btnTrain', '一层一层往上打，层层有赏'];
const TRIAL = [...TOWERS, 'boxPractice'];

export default {
  ways: {
    shilianzhita5: TOWERS,
    shilianzhita: TRIAL,
    shilianzhita2: [...TRIAL, 'listTower.btnCha'],
    shilianzhita3: [...TRIAL, 'btnRank'],
    shilianzhita4: [...TRIAL, 'btnRwdBox'],
    tishi1: [...TRIAL, 'btnBuy'],
    emeng: [...TOWERS, 'btnEmengTower', 'listTower.btnCha'],
  },
} satisfies Hint;
