/*
 * Gives the tour, for each hero window by name, the taps and waits that lead to it, after
 * `prepare` has changed the player's best hero.
 */
import type { Hint } from '../../tools/tour/hints.ts';
import { bestHeroesOf, changeHero, heroStars } from '../../world/server/game/card/index.ts';

const BEST_HERO = ['btnCard', 'listPar#1'];
const RAISED = ['btnCard', 'wait 700', 'listPar#9', 'btnLevUp', 'btnLevUp', 'btnLevUp', 'btnLevUp'];

export default {
  // the hero that his bag shows first waits for its last grade
  prepare(player) {
    const hero = bestHeroesOf(player, 1)[0]!;
    const { newId } = heroStars.row(hero.cardid);
    // `heroStars.get(newId)` tests whether a next row exists; at the end of the chain he keeps his
    // own cardid, and only `lev` and `insqua` change.
    changeHero(player, hero, { cardid: heroStars.get(newId) ? newId : hero.cardid, lev: 120, insqua: 5 });
  },
  ways: {
    yingxiongxinxizhu: BEST_HERO,
    yingxiongxinxi: BEST_HERO,
    shuxing: [...BEST_HERO, 'btnAttr'],
    jinengtips1: [...BEST_HERO, 'listSkill'],
    jinengyulan: [...BEST_HERO, 'listSkill', 'labAttr'],
    yingxiongchongsheng: [...RAISED, 'btnReborn'],
    yingxiongjinjie: [...RAISED, 'wait 700', 'btnQuaUp'],
    yingxiongjuexingshengjie: [...BEST_HERO, 'btnAwk'],
  },
} satisfies Hint;
