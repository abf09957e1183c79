import type { Hint } from '../../tools/tour/hints.ts';

export default {
  ways: {
    zhuanpan2: ['imgTurnTable', 'imgAdd'],
    // the first refreshment is free
    zhaohuan7: ['imgTurnTable', 'btnRefresh', 'btnRefresh'],
  },
} satisfies Hint;
