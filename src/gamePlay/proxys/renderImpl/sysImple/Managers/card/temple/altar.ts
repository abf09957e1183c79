// What the altar can make of the player's heroes.

import type { stHeroConvert } from '#game/kyr/netconnection/command';
import { BaseStarTpl } from '#game/resource/pattern/BaseStarTpl';
import { bagCards } from '../bagQueries.ts';
import { Camp } from '../Camp.ts';
import { CardTool } from '../CardTool.ts';
import { Card } from '../cardBase/Card.ts';
import { StarUp, type StarUpEntry } from '../StarUp.ts';
import { cheapestFirst, countHeld } from '../star/costSlots.ts';
import { type Costs, standInsForCamp } from '../star/starRules.ts';
import { BY_ALTAR } from './templeRules.ts';

/** A hero as it will leave the altar. */
export interface AltarHero {
  entry: StarUpEntry;
  card: Card;
}

/** With how much of its price the player has. */
export interface AltarOffer extends AltarHero {
  covered: number;
  needed: number;
}

export const SHOWN_LEVEL = 100;
/** Heroes of this star are raised with one tap, and light the red dots. */
export const ONE_KEY_STAR = 4;

export function altarHeroes(): AltarHero[] {
  const rows = BaseStarTpl.where({ way: BY_ALTAR });
  const insqua = CardTool.getQuaLev(SHOWN_LEVEL);
  return rows.map(({ id, newId }) => ({
    entry: StarUp.getTpl(id)!,
    card: new Card({ cardid: newId, lev: SHOWN_LEVEL, insqua }),
  }));
}

/** The hero that is raised takes the first place. */
export const costsAtAltar = ({ starTpl, cost, camp }: StarUpEntry): Costs => ({
  same: [{ id: starTpl.id, count: 1 }, ...cost],
  camp,
  items: [],
});

/** The copies of each hero that can be used up: of the others the altar promises nothing. */
type FreeHeroes = ReadonlyMap<number, readonly Card[]>;

function freeHeroes(fits: (card: Card) => boolean = () => true): FreeHeroes {
  const copies = new Map<number, Card[]>();
  for (const card of bagCards()) {
    if (!fits(card) || card.disOper()) continue;
    const others = copies.get(card.CardID);
    if (others) others.push(card);
    else copies.set(card.CardID, [card]);
  }
  return copies;
}

/** No hero counts twice. */
function coverageOf({ same, camp }: Costs, free: FreeHeroes): { covered: number; needed: number } {
  const reserved = new Map<number, number>();
  let covered = 0;
  let needed = 0;
  const reserve = (id: number, count: number): number => {
    const before = reserved.get(id) ?? 0;
    const found = Math.min(count, (free.get(id)?.length ?? 0) - before);
    reserved.set(id, before + found);
    return found;
  };
  for (const { id, count } of same) {
    covered += reserve(id, count);
    needed += count;
  }
  for (const { camp: wanted, star, count } of camp) {
    let found = 0;
    for (const [id, [card]] of free) {
      if (card!.Star === star && Camp.widen(card!.Camp).includes(wanted)) found += reserve(id, count - found);
    }
    covered += Math.min(count, found + countHeld(standInsForCamp(wanted, star)));
    needed += count;
  }
  return { covered, needed };
}

export const isCovered = ({ covered, needed }: { covered: number; needed: number }): boolean => covered === needed;

/** Those that the player can have come first. */
export function offersOf(heroes: readonly AltarHero[]): AltarOffer[] {
  const free = freeHeroes();
  return heroes
    .map((hero) => ({ ...hero, ...coverageOf(costsAtAltar(hero.entry), free) }))
    .sort(
      (a, b) =>
        Number(isCovered(b)) - Number(isCovered(a)) ||
        a.card.Star - b.card.Star ||
        a.card.Camp - b.card.Camp ||
        b.card.CardID - a.card.CardID,
    );
}

const isForOneKey = ({ Star, BaseTpl }: Card) => Star === ONE_KEY_STAR && BaseTpl.way === BY_ALTAR;

/** The camps in which a hero has enough copies for its fifth star. */
export function readyCamps(): Set<number> {
  const free = freeHeroes(isForOneKey);
  const isReady = ([id]: readonly [number, unknown]) =>
    isCovered(coverageOf({ ...costsAtAltar(StarUp.getTpl(id)!), camp: [] }, free));
  return new Set([...free].filter(isReady).map(([, [card]]) => card!.Camp));
}

/** Each hero that its free copies can raise, with those copies: the best ones rise, and the least are used up. */
export function oneKeyWishes(): Pick<stHeroConvert, 'HeroOnlyId' | 'Parm1OnlyId'>[] {
  const kinds = [...freeHeroes(isForOneKey)].sort(([a], [b]) => a - b);
  return kinds.flatMap(([cardid, copies]) => {
    const ids = copies.toSorted(cheapestFirst).map(({ OnlyID }) => Number(OnlyID));
    const fodder = StarUp.getTpl(cardid)!.cost[0]?.count ?? 0;
    return Array.from({ length: Math.floor(ids.length / (1 + fodder)) }, (_, i) => ({
      HeroOnlyId: ids.at(-1 - i)!,
      Parm1OnlyId: ids.slice(i * fodder, (i + 1) * fodder),
    }));
  });
}
