import type { Hint } from '../../tools/tour/hints.ts';

const HUB = ['btnTrain', '一层一层往上打，层层有赏'];
const TRIAL = [...HUB, 'boxPractice'];

export default {
  ways: {
    shilianzhita5: HUB,
    shilianzhita: TRIAL,
    shilianzhita2: [...TRIAL, 'listTower.btnCha'],
    shilianzhita3: [...TRIAL, 'btnRank'],
    shilianzhita4: [...TRIAL, 'btnRwdBox'],
    tishi1: [...TRIAL, 'btnBuy'],
    emeng: [...HUB, 'btnEmengTower', 'listTower.btnCha'],
  },
} satisfies Hint;
