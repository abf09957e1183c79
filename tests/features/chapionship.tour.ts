/*
 * Gives the tour, for each championship window by name, the taps that lead to it, preceded by a
 * day or an hour where the window depends on the calendar.
 */
import type { Hint } from '../../tools/tour/hints.ts';

const main = ['btnCross', '全服只有一个冠军'];
/** The last season's matches are all fought then. */
const over = ['day 1', ...main];

export default {
  ways: {
    guanjunsai: main,
    guanjunsai1: [...main, 'btnInterAct'],
    guanjunsai2: [...over, 'btnGroup', 'btnLook7'],
    guanjunsai3: [...main, 'btnInterAct', '竞猜记录'],
    guanjunsai4: ['day 6', 'hour 14:20', ...main, 'btnInterAct', 'wait 1000', 'btnQuizLeft'],
    guanjunsai6: [...main, 'btnRank'],
    guanjunsai7: [...main, 'btnRace'],
    guanjunsai9: [...over, 'btnGroup'],
  },
} satisfies Hint;
