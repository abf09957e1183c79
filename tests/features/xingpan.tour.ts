/*
 * Gives for each key a path of node names; all begin with CHART, and the longer ones add their
 * last steps.
 */
import type { Hint } from '../../tools/tour/hints.ts';

const CHART = ['imgLevCrystal', 'btnXingpan'];

export default {
  ways: {
    wangzuoxingpan: CHART,
    xingpan7: [...CHART, 'btndetail'],
    xingpan1: [...CHART, 'slot12'],
    xingpan2: [...CHART, 'slot12', 'boxHero'],
    xingpan3: [...CHART, 'slot11'],
    xingpan4: [...CHART, 'boxBest'],
    xingpan5: [...CHART, 'boxBest', 'btnOff'],
  },
} satisfies Hint;
