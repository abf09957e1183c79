/*
 * Gives the routes to the badge pages, each growing out of `page` or `tip`. The awakening routes
 * need a badge that has a next star, so `prepare` picks a set containing one.
 */
import { nextStarOf } from '#features/card/badge/badgeRules';
import type { Hint } from '../../tools/tour/hints.ts';
import { lendToFirst } from './recast.ts';

const page = ['btnCard', 'listPar#2', '纹章'];
const tip = [...page, 'boxGemPos0'];

export default {
  /** One of them can be awakened. */
  prepare: (player) => lendToFirst(player, 'badges', (badges) => badges.some(nextStarOf)),
  ways: {
    wenzhang: page,
    wenzhangxiangqing: tip,
    wenzhanggenghuan: [...tip, 'btnChange'],
    wenzhangshengji: [...tip, 'btnUpLevel'],
    wenzhangjuexing: [...tip, 'btnAwk'],
    wenzhangbeibao: [...tip, 'btnAwk', 'listCost'],
    wenzhangtaozhuang: [...page, 'btnSuit'],
  },
} satisfies Hint;
