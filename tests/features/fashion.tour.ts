/*
 * Leads the tour to the skins of the third hero in the team, after giving the player an item for a
 * skin he doesn't have yet.
 */
import { skinsOf } from '#features/fashion/fashionRules';
import type { Hint } from '../../tools/tour/hints.ts';
import { heroStars, roster } from '../../world/server/game/card/index.ts';
import { hasFashion } from '../../world/server/game/fashion/index.ts';
import { give } from '../../world/server/game/kit/index.ts';
import { recast } from './recast.ts';

const skins = ['btnCard', 'listPar#4', 'btnFashion'];

export default {
  /** The third of his team has a skin in the bag that is still to be activated. */
  prepare(player) {
    const fresh = roster().flatMap(({ sign }) => skinsOf(sign).filter(({ id }) => !hasFashion(player, id)));
    // Signs repeat when a hero has several skins, hence the Set. The item must then belong to the
    // hero who came out, not just to any candidate.
    const { cardid } = recast(player, 2, [...new Set(fresh.map((skin) => skin.sign))]);
    give(player, [fresh.find((skin) => skin.sign === heroStars.row(cardid).sign)!.itemID, 1]);
  },
  ways: { yingxiongpifu: skins, shizhuangshengji: [...skins, 'btnright', 'btnget', '确 定', 'btnUpgrade'] },
} satisfies Hint;
