import { cardIdOf } from '#features/card/heroTables';
import { changeHero, type HeldHero, heroStars } from '../../world/server/game/card/index.ts';
import { FmtType, type Member, teamOf } from '../../world/server/game/format/index.ts';
import type { Player } from '../../world/server/game/kit/index.ts';

/** His team, as his bag shows it: before all others, and by stars. The first needn't be the strongest. */
const teamInBag = (player: Player): Member[] =>
  teamOf(player).members.toSorted((a, b) => b.hero.star - a.hero.star || b.hero.lev - a.hero.lev);

/** Who is in the veteran's team depends on the seed. This makes the hero at a place one of these signs, if it is none. */
export function recast(player: Player, place: number, signs: readonly number[]): HeldHero {
  const team = teamInBag(player);
  const { hero, held } = team[place]!;
  if (signs.includes(hero.sign)) return held;
  const become = (one: HeldHero, sign: number, star: number) => {
    const cardid = cardIdOf(sign, star);
    if (heroStars.get(cardid)) changeHero(player, one, { cardid, zhuanshu: null });
  };
  const sign = signs.find(
    (one) => !team.some((member) => member.hero.sign === one) && heroStars.get(cardIdOf(one, hero.star)),
  );
  if (!sign) return held;
  // his teams set out together, and no two of them may hold the same kind
  const double = FmtType.HUNT_NORMAL.flatMap((type) => teamOf(player, type).members).find(
    (one) => one.hero.sign === sign,
  );
  become(held, sign, hero.star);
  if (double) become(double.held, hero.sign, double.hero.star);
  return held;
}

/** The ways lead to the first of his team: what is to be seen there has to be on him. He swaps it with another who has it. */
export function lendToFirst<Part extends 'badges' | 'MagicCrystal'>(
  player: Player,
  part: Part,
  isWanted: (worn: HeldHero[Part]) => boolean,
): void {
  const [first, ...others] = teamInBag(player).map(({ held }) => held);
  const wearer = others.find((one) => isWanted(one[part]));
  if (!first || !wearer || isWanted(first[part])) return;
  const [given, taken] = [wearer[part], first[part]];
  changeHero(player, first, { [part]: given });
  changeHero(player, wearer, { [part]: taken });
}
