import type { Hint } from '../../tools/tour/hints.ts';

// no hero of water rises by tasks
const STAR_PAGE = ['btnCard', 'listType#2', 'listPar#1', '升星'];

export default {
  ways: {
    yingxiongshengxing: STAR_PAGE,
    yingxiongbeibao: [...STAR_PAGE, 'listCardStar#2'],
  },
} satisfies Hint;
