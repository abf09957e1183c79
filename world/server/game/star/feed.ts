// Heroes that are fed to something. Whatever a client has picked is checked here once more.
import { Camp } from '#features/card/Camp';
import { spentOn } from '#features/card/cardMain/refundRules';
import { Hold } from '#features/card/Hold';
import { StarCode } from '#features/card/star/StarCmd';
import { type Costs, type Offering, standInsForCamp, standInsForCopy } from '#features/card/star/starRules';
import { type HeldHero, heroKinds, heroStars, needFree, needHeroes, takeHeroes } from '../card/index.ts';
import { goodsOf } from '../cardMain/levels.ts';
import { type Goods, type Lot, lotsOf, need, type Player, pay, reward } from '../kit/index.ts';

/** What something is about to use up. */
export interface Meal {
  heroes: HeldHero[];
  goods: Lot[];
}

const HELD = {
  [Hold.IN_TEAM]: StarCode.IN_TEAM,
  [Hold.IN_NIGHTMARE]: StarCode.IN_TEAM,
  [Hold.IN_CRYSTAL]: StarCode.IN_CRYSTAL,
  [Hold.LOCKED]: StarCode.LOCKED,
  [Hold.IN_VALHALLA]: StarCode.IN_VALHALLA,
  [Hold.STAR_TASKS]: StarCode.HAS_TASKS,
  [Hold.JEWEL]: StarCode.HAS_JEWEL,
  [Hold.TRANSFORMING]: StarCode.TRANSFORMING,
};

interface Place {
  count: number;
  takes(hero: HeldHero): boolean;
  items: readonly number[];
}

/** Takes up to so many that fit out of a pool, and gives how many those were. */
function draw<Thing>(pool: Thing[], count: number, fits: (thing: Thing) => boolean): number {
  const found = pool.filter(fits).slice(0, count);
  for (const thing of found) pool.splice(pool.indexOf(thing), 1);
  return found.length;
}

/** Refuses unless these fill the places exactly. */
function needFilled(places: readonly Place[], heroes: readonly HeldHero[], items: readonly number[]): void {
  const [heroesLeft, itemsLeft] = [[...heroes], [...items]];
  const lacking = places.map(({ count, takes, items: standIns }) => {
    const open = count - draw(heroesLeft, count, takes);
    return open - draw(itemsLeft, open, (item) => standIns.includes(item));
  });
  need(heroesLeft.length + itemsLeft.length === 0, StarCode.UNFIT);
  need(!lacking.some(Boolean), StarCode.TOO_FEW);
}

function isOf({ cardid }: HeldHero, camp: number, star: number): boolean {
  const row = heroStars.row(cardid);
  return row.star === star && Camp.widen(heroKinds.row(row.sign).camp).includes(camp);
}

/** Refuses with a `StarCode` unless an offering is just what something costs, and free to go. It changes nothing. */
export function needOffering(player: Player, costs: Costs, offering: Offering, raised?: HeldHero): Meal {
  const { Parm1OnlyId, Parm2OnlyId, Parm1Item, Parm2Item, Parm3Item = [] } = offering;
  const ids = [...Parm1OnlyId, ...Parm2OnlyId];
  need(!raised || !ids.includes(raised.cardonlyid), StarCode.ITSELF);
  need(new Set(ids).size === ids.length, StarCode.TWICE);
  const heroes = needHeroes(player, ids, StarCode.NO_SUCH_HERO);
  for (const hero of heroes) {
    needFree(player, hero, HELD);
    need(!hero.spiritlv, StarCode.HAS_SPIRIT);
  }

  const raisedStar = raised && heroStars.row(raised.cardid).star;
  const copies = costs.same.map(
    ({ id, count }): Place => ({ count, takes: ({ cardid }) => cardid === id, items: standInsForCopy(id, raisedStar) }),
  );
  // a place for any camp takes what the choosier ones have left
  const camps = costs.camp
    .toSorted((a, b) => Number(a.camp === Camp.ALL) - Number(b.camp === Camp.ALL))
    .map(
      ({ camp, star, count }): Place => ({
        count,
        takes: (hero) => isOf(hero, camp, star),
        items: standInsForCamp(camp, star),
      }),
    );
  const { picked } = costs;
  needFilled(copies, heroes.slice(0, Parm1OnlyId.length), Parm1Item);
  needFilled(camps, heroes.slice(Parm1OnlyId.length), Parm2Item);
  needFilled(picked ? [{ count: picked.dwCount, takes: () => false, items: [picked.dwBaseId] }] : [], [], Parm3Item);

  const units = [...Parm1Item, ...Parm2Item, ...Parm3Item].map((item): Goods => [item, 1]);
  return { heroes, goods: lotsOf([units, costs.items]) };
}

/** Pays, which is the last check, and takes the heroes. What their levels and grades have cost comes back. */
export function consume(player: Player, ...meals: Meal[]): void {
  const heroes = meals.flatMap((meal) => meal.heroes);
  pay(
    player,
    meals.map(({ goods }) => goods),
    StarCode.ITEMS_SHORT,
  );
  takeHeroes(player, heroes);
  reward(player, goodsOf(heroes.flatMap(spentOn)));
}
