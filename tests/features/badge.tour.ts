import type { Hint } from '../../tools/tour/hints.ts';

const page = ['btnCard', 'listPar#2', '纹章'];
const tip = [...page, 'boxGemPos0'];

export default {
  ways: {
    wenzhang: page,
    wenzhangxiangqing: tip,
    wenzhanggenghuan: [...tip, 'btnChange'],
    wenzhangshengji: [...tip, 'btnUpLevel'],
    wenzhangjuexing: [...tip, 'btnAwk'],
    wenzhangbeibao: [...tip, 'btnAwk', 'listCost'],
    wenzhangtaozhuang: [...page, 'btnSuit'],
  },
} satisfies Hint;
