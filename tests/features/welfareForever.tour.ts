/*
 * Lists the taps by which the tour reaches three views, each starting at btnWelfareForever.
 */
import type { Hint } from '../../tools/tour/hints.ts';

export default {
  ways: {
    zhekoulibao: ['btnWelfareForever'],
    fuli2: ['btnWelfareForever', '终身卡'],
    huodongzi32: ['btnWelfareForever', '欢乐周'],
  },
} satisfies Hint;
