import { CoinTpl } from '#features/shop/tpl/CoinTpl';
import type { stBaseItemInfo } from '#game/kyr/netconnection/command';
import { entriesOf } from '#game/resource/pattern/itemLists';
import { Coin } from '#gamePlay/proxys/logicImpl/Coin';
import { need } from './refusals.ts';
import { items, table } from './tables.ts';

/** So many of an item or a currency, as messages carry it. */
export type Lot = Readonly<stBaseItemInfo>;

/**
 * A price or a reward, in any form that tables, records and messages have, or a list of such:
 *
 *     '701003_500|320001_1'     [Coin.GOLD, 500]     row.reward     [row.cost, [Coin.YB, 20]]
 */
export type Goods =
  | string
  | readonly [id: number, count: number]
  | { readonly dwBaseId: number; readonly dwCount: number }
  | Lot
  | readonly Goods[];

const coins = table(CoinTpl);

/** Tables name a currency by its number or by the item that stands for it; here it goes by its number. */
export function idOfGood(id: number): number {
  if (Coin.isCoin(id)) return id;
  const { name } = items.row(id);
  // some lend their picture to a second currency: the one of their own name is meant
  const meant = coins.all.filter(({ item }) => item === id);
  return (meant.find((coin) => coin.name === name) ?? meant[0])?.id ?? id;
}

export const nameOfGood = (id: number): string => (Coin.isCoin(id) ? coins.row(id) : items.row(id)).name;

/** Texts are our own: a slip in one is to be seen, not to be held against the player. */
function pairOf(entry: string): number[] {
  const pair = entry.split('_').map(Number);
  if (!Number.isInteger(pair[0]) || !Number.isInteger(pair[1])) throw new Error(`"${entry}" is not an id and a count`);
  return pair;
}

function pairsOf(goods: Goods): (readonly number[])[] {
  if (typeof goods === 'string') return entriesOf(goods).map(pairOf);
  if ('dwBaseId' in goods) return [[goods.dwBaseId, goods.dwCount]];
  if ('itemid' in goods) return [[goods.itemid, goods.itemcount]];
  return typeof goods[0] === 'number' ? [goods as readonly number[]] : (goods as readonly Goods[]).flatMap(pairsOf);
}

/** Each thing once, with its sum. A count below 0 or one that isn't whole can only come from a client, and is refused. */
export function lotsOf(goods: Goods): Lot[] {
  const sums = new Map<number, number>();
  for (const [named = 0, count = Number.NaN] of pairsOf(goods)) {
    need(Number.isSafeInteger(count) && count >= 0);
    if (!count) continue;
    const id = idOfGood(named);
    sums.set(id, (sums.get(id) ?? 0) + count);
  }
  return [...sums].map(([itemid, itemcount]) => ({ itemid, itemcount }));
}

/** In binary, 90 × 0.7 falls short of 63 by less than this. */
const HAIR = 1e-6;

/** The same goods several times, or a share of them, rounded down. */
export const times = (goods: Goods, factor: number): Lot[] =>
  lotsOf(lotsOf(goods).map(({ itemid, itemcount }): Goods => [itemid, Math.floor(itemcount * factor + HAIR)]));

/** Goods for a screen that shows items: currencies as the items that stand for them, or not at all. */
export const asItems = (goods: Goods): Lot[] =>
  lotsOf(goods).flatMap(({ itemid, itemcount }) => {
    const item = Coin.isCoin(itemid) ? coins.get(itemid)?.item : itemid;
    return item ? [{ itemid: item, itemcount }] : [];
  });
