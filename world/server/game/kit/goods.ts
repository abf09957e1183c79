import { OthersCmd } from '#features/Others/OthersCmd';
import type { Player } from '../Player.ts';
import { did } from './deeds.ts';
import { noteGain } from './gains.ts';
import { asItems, type Goods, idOfGood, type Lot, lotsOf, nameOfGood } from './lots.ts';
import { FAILED, refuse } from './refusals.ts';

declare module './deeds.ts' {
  interface Deeds {
    /** So many of an item or a currency. */
    paid: Plain;
    gained: Plain;
    /** There was no room for them. Whoever hears this keeps them for the player. */
    overflowed: { lots: Lot[] };
  }
}

/** A feature that holds one kind of goods for players, and tells their clients of each change. */
export type Keeper = Receiver &
  (Bounded | { bag?: never; fits?: never; heaps?: never }) &
  (Spendable | { count?: never; remove?: never });

interface Receiver {
  /** Always says the same of a thing. Of several that would keep it, the latest in the order of features does. */
  keeps(id: number): boolean;
  add(player: Player, id: number, count: number): void;
}

/** What a keeper has whose bag can be full. */
interface Bounded {
  /** The name of the bag, as players know it: they are told which one has no room. */
  bag: string;
  /** Whether there is room for all of these at once. */
  fits(player: Player, lots: Lot[]): boolean;
  /** Whether any number of a thing takes one place. Without it each takes its own. */
  heaps?(id: number): boolean;
}

/** What only the keepers have whose goods can be paid with. */
interface Spendable {
  count(player: Player, id: number): number;
  remove(player: Player, id: number, count: number): void;
}

const keeperOf = ({ game }: Player, id: number): Keeper => game.features.keeperOf(id);

/** How much a player has of an item or a currency. */
export function countOf(player: Player, good: number): number {
  const id = idOfGood(good);
  return keeperOf(player, id).count?.(player, id) ?? 0;
}

const shortOf = (player: Player, price: Goods): Lot | undefined =>
  lotsOf(price).find(({ itemid, itemcount }) => countOf(player, itemid) < itemcount);

export const canPay = (player: Player, price: Goods): boolean => !shortOf(player, price);

/** Refuses unless the player has all of this, and names what he has too little of. */
export function needGoods(player: Player, price: Goods, code = FAILED): void {
  const short = shortOf(player, price);
  if (short) refuse(code, nameOfGood(short.itemid));
}

/** Takes the whole price, or refuses and takes nothing. It is the last of a request's checks. */
export function pay(player: Player, price: Goods, code = FAILED): void {
  needGoods(player, price, code);
  const lots = lotsOf(price);
  for (const { itemid, itemcount } of lots) keeperOf(player, itemid).remove!(player, itemid, itemcount);
  for (const { itemid, itemcount } of lots) did(player, 'paid', { of: itemid, count: itemcount });
}

/** The name of the bag that had no room for a thing. */
export const bagFor = (player: Player, id: number): string => keeperOf(player, id).bag!;

/** Whether any number of a thing takes one place in its bag. */
export const liesInHeap = (player: Player, id: number): boolean => keeperOf(player, id).heaps?.(id) ?? false;

/** The name of a bag that has no room for its share, if there is one. */
export function fullBag(player: Player, goods: Goods): string | undefined {
  const lots = lotsOf(goods);
  return player.game.features.keepers.find((keeper) => {
    const own = lots.filter(({ itemid }) => keeperOf(player, itemid) === keeper);
    return own.length > 0 && keeper.fits?.(player, own) === false;
  })?.bag;
}

export const hasRoom = (player: Player, goods: Goods): boolean => !fullBag(player, goods);

/** Refuses unless there is room for all of this, and names the bag that is full. */
export function needRoom(player: Player, goods: Goods, code = FAILED): void {
  const full = fullBag(player, goods);
  if (full) refuse(code, full);
}

/** What there is no room for comes by mail. Returns the rest. */
function handOver(player: Player, goods: Goods): Lot[] {
  const given: Lot[] = [];
  const left: Lot[] = [];
  for (const lot of lotsOf(goods)) {
    const fits = hasRoom(player, lot);
    if (fits) keeperOf(player, lot.itemid).add(player, lot.itemid, lot.itemcount);
    (fits ? given : left).push(lot);
  }
  if (left.length) did(player, 'overflowed', { lots: left });
  return given;
}

function show(player: Player, infos: Lot[]): void {
  if (infos.length) player.send(OthersCmd.TIP_GOT_ITEM, { infos });
}

/**
 * Gives without the popup, for features that show it in their own way. It never fails. Returns the goods as such a feature's
 * message wants them.
 */
export function give(player: Player, goods: Goods): Lot[] {
  for (const { itemid, itemcount } of handOver(player, goods)) did(player, 'gained', { of: itemid, count: itemcount });
  noteGain(player, goods);
  return asItems(goods);
}

/** Gives, and lets the client show what was obtained. */
export function reward(player: Player, goods: Goods): void {
  show(player, give(player, goods));
}

/** Shows it likewise, but what was his before isn't gained a second time. */
export function giveBack(player: Player, goods: Goods): void {
  handOver(player, goods);
  noteGain(player, goods);
  show(player, asItems(goods));
}
