import type { Id } from '#game/kyr/netconnection/Id';
import { CoinType } from '../../shop/CoinType.ts';
import { getCard, getCardsByCamp, getCardsById } from '../bagQueries.ts';
import type { Card } from '../cardBase/Card.ts';
import { getTpl } from '../heroTables.ts';
import { type Counts, ITEM_CAMP, idsInSlot, itemOfPick, PickKind, type Picks } from './picks.ts';
import { type Costs, type ItemCost, standInsForCamp, standInsForCopy } from './starRules.ts';

/** One place of a price. It is for copies of a hero, for heroes of a camp, or for an item. */
export interface CostSlot {
  index: number;
  isCard?: boolean;
  isCamp?: boolean;
  isitem?: boolean;
  /** Its item is only counted in the bag. */
  noClick?: boolean;
  /** Whoever is put in is raised, and not used up. */
  raises?: boolean;
  /** The hero at its star, or the item; 0 for a camp. */
  id: number;
  camp: number;
  star: number;
  /** The items that may be put in. */
  items: readonly number[];
  /** The hero that is raised, and so can't be put in. */
  onlyid: Id;
  count: number;
  curCount: number;
  /** Whether the player could fill it. */
  tip: boolean;
  /** The item that was put in for a copy, whose picture it then shows. */
  standIn?: number;
}

export const countHeld = (items: readonly number[]): number =>
  items.reduce((sum, id) => sum + CoinType.getItemNum(id), 0);

/** All of the player's heroes that are of the right sort, whatever holds them. */
export function heroesFor({ isCard, isCamp, id, camp, star, onlyid }: CostSlot): Card[] {
  if (isCard) return getCardsById(id, onlyid);
  return isCamp ? getCardsByCamp(camp, star, onlyid) : [];
}

/** In the order in which heroes are given up: of copies the one that was raised least. */
export const cheapestFirst = (a: Card, b: Card): number =>
  a.Level - b.Level ||
  Math.sign(a.disOper()) - Math.sign(b.disOper()) ||
  a.Tpl.grade - b.Tpl.grade ||
  a.Sign - b.Sign ||
  a.Cp - b.Cp;

/** The empty slots of a price. No hero lights two of them. */
export function slotsOf({ same, camp, picked, items }: Costs, onlyid: Id = 0): CostSlot[] {
  const raisedStar = getCard(onlyid)?.Star;
  const ofItem = ({ dwBaseId: id, dwCount: count }: ItemCost) =>
    ({ isitem: true, id, camp: ITEM_CAMP, star: 0, count, items: [id] }) as const;
  const wanted = [
    ...same.map(({ id, count }) => ({
      isCard: true,
      id,
      camp: getTpl(id)!.camp,
      star: getTpl(id, true)!.star,
      count,
      items: standInsForCopy(id, raisedStar),
    })),
    ...camp.map((cost) => ({ ...cost, isCamp: true, id: 0, items: standInsForCamp(cost.camp, cost.star) })),
    ...(picked ? [ofItem(picked)] : []),
    ...items.map((item) => ({ ...ofItem(item), noClick: true })),
  ];
  const reserved = new Set<Card>();
  return wanted.map((cost, index) => {
    const slot: CostSlot = { ...cost, index, onlyid, curCount: 0, tip: false };
    const free = heroesFor(slot).filter((card) => !reserved.has(card) && !card.disOper());
    for (const card of free.slice(0, slot.count)) reserved.add(card);
    return { ...slot, tip: free.length + countHeld(slot.items) >= slot.count };
  });
}

/** The same with what has been put in. */
export const filled = (slots: readonly CostSlot[], counts: Counts, picks: Picks): CostSlot[] =>
  slots.map((slot) => ({
    ...slot,
    curCount: slot.noClick ? countHeld(slot.items) : (counts[slot.index] ?? 0),
    standIn: idsInSlot(picks, PickKind.CARD, slot.index).map(itemOfPick).find(Boolean),
  }));

export const isFull = ({ curCount, count }: CostSlot): boolean => curCount >= count;
export const canFillAll = (slots: readonly CostSlot[]): boolean => slots.every(({ tip }) => tip);
