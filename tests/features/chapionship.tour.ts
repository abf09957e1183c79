import type { Hint } from '../../tools/tour/hints.ts';

const main = ['btnCross', '全服只有一个冠军'];

export default {
  ways: {
    guanjunsai: main,
    guanjunsai1: [...main, 'btnInterAct'],
    guanjunsai2: [...main, 'btnGroup', 'btnLook7'],
    guanjunsai3: [...main, 'btnInterAct', '竞猜记录'],
    guanjunsai4: ['day 6', 'hour 14', ...main, 'btnInterAct', 'btnQuizLeft'],
    guanjunsai6: [...main, 'btnRank'],
    guanjunsai7: [...main, 'btnRace'],
    guanjunsai9: [...main, 'btnGroup'],
  },
} satisfies Hint;
