import type { Hint } from '../../tools/tour/hints.ts';

const STAR_PAGE = ['btnCard', 'listPar#7', '升星'];

export default {
  ways: {
    yingxiongshengxing: STAR_PAGE,
    yingxiongbeibao: [...STAR_PAGE, 'listCardStar#1'],
  },
} satisfies Hint;
