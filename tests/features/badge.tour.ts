import { nextStarOf } from '#gamePlay/proxys/renderImpl/sysImple/Managers/card/badge/badgeRules';
import type { Hint } from '../../tools/tour/hints.ts';
import { changeHero } from '../../world/server/game/card/index.ts';
import { teamInBag } from './recast.ts';

const page = ['btnCard', 'listPar#2', '纹章'];
const tip = [...page, 'boxGemPos0'];

export default {
  /** The ways lead to the first of his team: what can be awakened has to be on him. */
  prepare(player) {
    const [first, ...others] = teamInBag(player).map(({ held }) => held);
    const wearer = others.find(({ badges }) => badges.some(nextStarOf));
    if (!first || !wearer) return;
    const { badges } = first;
    changeHero(player, first, { badges: wearer.badges });
    changeHero(player, wearer, { badges });
  },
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
