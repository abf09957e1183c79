import type { Hint } from '../../tools/tour/hints.ts';

// in the veteran's bag the next after this one has nine stars, and the third after it rises by tasks
const STAR_PAGE = ['btnCard', 'listPar#9', '升星', 'btnNext'];

export default {
  ways: {
    yingxiongshengxing: STAR_PAGE,
    yingxiongbeibao: [...STAR_PAGE, 'listCardStar#2'],
    shengxingrenwu: [...STAR_PAGE, 'btnNext', 'btnNext', '任务3'],
  },
} satisfies Hint;
