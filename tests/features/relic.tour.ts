import type { Hint } from '../../tools/tour/hints.ts';

const REFINEMENT = ['imgRelic', '第零盏灯', 'btnRefinement'];

export default {
  ways: { shenqicuilian: REFINEMENT, shenqicuilianjihuo: [...REFINEMENT, 'listAttrLev.btnOpen'] },
} satisfies Hint;
