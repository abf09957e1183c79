import { cardIdOf } from '#gamePlay/proxys/renderImpl/sysImple/Managers/card/heroTables';
import { changeHero, type HeldHero, heroStars } from '../../world/server/game/card/index.ts';
import { teamOf } from '../../world/server/game/format/index.ts';
import type { Player } from '../../world/server/game/kit/index.ts';

/**
 * Who is in the veteran's team depends on the seed. This makes the hero at a place of his bag, which shows the team first
 * and by stars, one of these signs, unless it is one already.
 */
export function recast(player: Player, place: number, signs: readonly number[]): HeldHero {
  const team = teamOf(player).members.toSorted((a, b) => b.hero.star - a.hero.star || b.hero.lev - a.hero.lev);
  const { hero, held } = team[place]!;
  if (signs.includes(hero.sign)) return held;
  const cardid = signs
    .filter((sign) => !team.some((one) => one.hero.sign === sign))
    .map((sign) => cardIdOf(sign, hero.star))
    .find((id) => heroStars.get(id));
  if (cardid) changeHero(player, held, { cardid, zhuanshu: null });
  return held;
}
