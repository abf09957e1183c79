import { cardIdOf } from '#features/card/heroTables';
import type { Hint } from '../../tools/tour/hints.ts';
import { changeHero, heroesOf, heroStars } from '../../world/server/game/card/index.ts';
import { teamOf } from '../../world/server/game/format/index.ts';
import { guestsOf } from '../../world/server/game/levCrystal/state.ts';

const PLAN = ['btnCard', 'listPar#8', 'boxPlan'];

export default {
  // only heroes in the crystal have a plan: with as many stars as the best outside the team, one comes right after it
  prepare(player) {
    const team = teamOf(player).members.map(({ held }) => held);
    const others = heroesOf(player).filter((hero) => !team.includes(hero));
    const [guest] = guestsOf(player).flatMap(({ id }) => others.find(({ cardonlyid }) => cardonlyid === id) ?? []);
    if (!guest) return;
    const most = Math.max(...others.map(({ cardid }) => heroStars.row(cardid).star));
    changeHero(player, guest, { cardid: cardIdOf(heroStars.row(guest.cardid).sign, most) });
  },
  ways: { wangzuo7: PLAN, fuwentips1: [...PLAN, 'rune0'] },
} satisfies Hint;
