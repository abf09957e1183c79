/*
 * Gives the tour the steps to the relic windows; both refinement ways share REFINEMENT.
 */
import type { Hint } from '../../tools/tour/hints.ts';

const REFINEMENT = ['imgRelic', '第零盏灯', 'btnRefinement'];

export default {
  ways: {
    shenqi1: ['imgRelic', '第零盏灯', 'btnUpLevel', '技能'],
    shenqicuilian: REFINEMENT,
    shenqicuilianjihuo: [...REFINEMENT, 'listAttrLev.btnOpen'],
  },
} satisfies Hint;
