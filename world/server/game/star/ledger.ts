// What each hero has been fed, so that a rollback can give back the very same.
import { cardIdOf } from '#features/card/heroTables';
import { StarUp } from '#features/card/StarUp';
import { costsOfStar } from '#features/card/star/starRules';
import { type HeldHero, heroStars } from '../card/index.ts';
import { type Goods, kept, type Lot, lotsOf, type Player } from '../kit/index.ts';
import type { Meal } from './feed.ts';

/** What was fed on the way between two stars. A hero among it keeps its own past. */
interface Step {
  from: number;
  to: number;
  heroes: { cardid: number; steps: Step[] }[];
  goods: Lot[];
}

/** By the id of the hero. */
export const ledgerOf = kept('star', () => ({ steps: {} as Record<number, Step[]> }));

const stepsOf = (player: Player, hero: HeldHero): Step[] => ledgerOf(player).steps[hero.cardonlyid] ?? [];

/** Before the meal is consumed: its heroes still have their pages. */
export function enterMeal(player: Player, hero: HeldHero, { heroes, goods }: Meal, stars = 1): void {
  const from = heroStars.row(hero.cardid).star;
  const eaten = heroes.map((one) => ({ cardid: one.cardid, steps: stepsOf(player, one) }));
  ledgerOf(player).steps[hero.cardonlyid] = [
    ...stepsOf(player, hero),
    { from, to: from + stars, heroes: eaten, goods },
  ];
}

/** For a star that a hero already had when it came: the table's price, with stand-ins for the heroes of a camp. */
function usualStep(sign: number, from: number): Step {
  const { same, camp, items } = costsOfStar(cardIdOf(sign, from))!;
  const standIns = camp.map((cost): Goods => [StarUp.getItem(cost.camp, cost.star)!.id, cost.count]);
  const heroes = same.flatMap(({ id, count }) => Array.from({ length: count }, () => ({ cardid: id, steps: [] })));
  return { from, to: from + 1, heroes, goods: lotsOf([standIns, items]) };
}

/** All that has gone into a hero since it had this star. */
export function fedSince(player: Player, hero: HeldHero, since: number): Step[] {
  const { sign, star } = heroStars.row(hero.cardid);
  const steps = stepsOf(player, hero).filter(({ from }) => from >= since);
  for (let one = since; one < star; one++)
    if (!steps.some(({ from, to }) => from <= one && one < to)) steps.push(usualStep(sign, one));
  return steps;
}

export function forgetSince(player: Player, hero: HeldHero, since: number): void {
  ledgerOf(player).steps[hero.cardonlyid] = stepsOf(player, hero).filter(({ from }) => from < since);
}
