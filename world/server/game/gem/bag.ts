/*
 * Holds the gems in a player's bag: ordinary ones as a count for each kind, awakened ones as
 * single objects with their own id and `exp`. Changes to either are told to the player at once,
 * and `keeper` lets the kit count, add and remove gems like other goods.
 */
import { GemCmd, GemCode } from '#features/gem/GemCmd';
import type { Stock } from '#features/gem/growthRules';
import type { stAwakenGemstoneInfo } from '#game/kyr/netconnection/command';
import { GemTpl } from '#game/resource/pattern/GemTpl';
import { type Keeper, kept, need, type Player, table } from '../kit/index.ts';

export type Awakened = stAwakenGemstoneInfo;

export const gems = table(GemTpl);

/** `next` is the id of the next gem that awakens. */
const bagOf = kept('gem', () => ({ counts: {} as Record<number, number>, awakened: [] as Awakened[], next: 1 }));

/**
 * The function looks into the bag at each call, so a stock taken before a payment shows the lower
 * counts after it.
 */
export const stockOf =
  (player: Player): Stock =>
  (id) =>
    bagOf(player).counts[id] ?? 0;

export const awakenedOf = (player: Player): readonly Awakened[] => bagOf(player).awakened;

export const needAwakened = (player: Player, id: number, code: number = GemCode.NO_GEM): Awakened =>
  need(
    awakenedOf(player).find(({ onlyid }) => onlyid === id),
    code,
  );

/** Tells the counts of these kinds, and with them always all awakened gems. */
export function tellBag(player: Player, kinds = Object.keys(bagOf(player).counts).map(Number)): void {
  const stock = stockOf(player);
  const infos = kinds.map((itemid) => ({ itemid, itemcount: stock(itemid) }));
  player.send(GemCmd.MSG_BAG, { infos, awakenstone: bagOf(player).awakened });
}

/** Moves gems into the bag or out of it. They are neither gained nor spent by that. */
export function shift(player: Player, id: number, by: number): void {
  // Callers must have checked that enough is there. A count that reaches 0 is deleted, yet still
  // told as 0, because `tellBag` is given the kind by name.
  const { counts } = bagOf(player);
  counts[id] = stockOf(player)(id) + by;
  if (!counts[id]) delete counts[id];
  tellBag(player, [id]);
}

/**
 * Uses up an id but leaves the gem outside the bag, so that it can also go straight onto a hero.
 */
export const newAwakened = (player: Player, stoneid: number): Awakened => ({
  onlyid: bagOf(player).next++,
  stoneid,
  exp: 0,
});

export function putAwakened(player: Player, ...awakened: Awakened[]): void {
  bagOf(player).awakened.push(...awakened);
  tellBag(player, []);
}

export function takeAwakened(player: Player, ids: readonly number[]): void {
  const bag = bagOf(player);
  // Builds a new list of the same objects, so a gem found earlier can still be changed in place.
  bag.awakened = bag.awakened.filter(({ onlyid }) => !ids.includes(onlyid));
  tellBag(player, []);
}

export const keeper: Keeper = {
  keeps: (id) => gems.get(id) !== undefined,
  // Only ordinary gems have counts. Awakened ones are taken by their own id, through
  // `takeAwakened`.
  count: (player, id) => stockOf(player)(id),
  remove: (player, id, count) => shift(player, id, -count),
  add(player, id, count) {
    // Three awakened gems of one kind become three entries, each with its own id.
    if (!gems.row(id).awakening) shift(player, id, count);
    else putAwakened(player, ...Array.from({ length: count }, () => newAwakened(player, id)));
  },
};
