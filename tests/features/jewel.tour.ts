import type { Hint } from '../../tools/tour/hints.ts';

const tip = ['btnCard', 'listPar#3', 'boxJewel'];

export default {
  ways: {
    zhuanshu1: tip,
    zhuanshu2: [...tip, 'btnStar'],
    zhuanshu3: [...tip, 'btnUp'],
    zhuanshu4: [...tip, 'btnReset'],
    zhuanshutips: [...tip, 'btnAll'],
  },
} satisfies Hint;
