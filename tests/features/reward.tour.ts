import type { Hint } from '../../tools/tour/hints.ts';

export default {
  ways: {
    zhanling1: ['btnReward', 'btnAct'],
    zixuanlibao1: ['btnReward', '自选', 'btnChange'],
  },
} satisfies Hint;
