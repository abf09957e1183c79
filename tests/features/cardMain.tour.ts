import type { Hint } from '../../tools/tour/hints.ts';
import { bestHeroesOf, changeHero } from '../../world/server/game/card/index.ts';

const BEST_HERO = ['btnCard', 'listPar#1'];

export default {
  // the hero that his bag shows first waits for its last grade
  prepare(player) {
    const hero = bestHeroesOf(player, 1)[0]!;
    changeHero(player, hero, { cardid: hero.cardid + 1, lev: 120, insqua: 5 });
  },
  ways: {
    yingxiongxinxizhu: BEST_HERO,
    yingxiongxinxi: BEST_HERO,
    yingxiongjuexingshengjie: [...BEST_HERO, 'btnAwk'],
  },
} satisfies Hint;
