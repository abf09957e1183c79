// What a draw costs and what keeps it from being made.
import { Coin } from '#gamePlay/proxys/logicImpl/Coin';
import { SummonType } from './SummonType.ts';
import type { SummonTpl } from './tpl/SummonTpl.ts';

const { ONE, TEN, CRAZY } = SummonType;

export const Refusal = {
  NO_CURRENCY: 33,
  NO_ITEMS: 34,
  NO_ITEMS_FOR_TEN: 38,
  TOO_POOR: 162,
  CAP: 198,
  PAID_CAP: 10296,
} as const;

type Costs = Pick<SummonTpl, 'oneSrcCost' | 'tenSrcCost' | 'itemCost'>;
type Limits = Pick<SummonTpl, 'limitCnt' | 'dayTime'>;
type Row = Costs & Limits & Pick<SummonTpl, 'type'>;

/** So much of an item or a currency. */
export interface Price {
  id: number;
  amount: number;
}

/** What the player has, as far as one kind of draw cares. */
export interface Means {
  items: number;
  coins: number;
  free: boolean;
  /** Free places for heroes. */
  slots: number;
  /** Under the row's daily limit. Without a count there is no limit. */
  today?: number;
  /** Those of today that were paid with currency, which have a limit of their own. */
  paid?: number;
}

/** What the game sets for bulk draws: the price of each draw, and their largest number. */
export interface Bulk {
  price: number;
  most: number;
}

/** What comes of a tap on a draw button. */
export type Plan =
  | { step: 'send'; bulkItems?: number }
  | { step: 'confirm'; cnt: number; price: number }
  | { step: 'makeRoom' }
  | { step: 'refuse'; text: number; lacks?: number };

const SEND: Plan = { step: 'send' };
const MAKE_ROOM: Plan = { step: 'makeRoom' };
const refuse = (text: number, lacks?: number): Plan => ({ step: 'refuse', text, lacks });

const pairOf = ([id, amount]: readonly number[]): Price | undefined =>
  id === undefined || amount === undefined ? undefined : { id, amount };

/** A bulk draw counts as ten until its number is known. */
export const drawsOf = (counttype: number): number => (counttype === ONE ? 1 : 10);

/** 0 for a kind that can't be paid with any. */
export const coinOf = (row: Costs): number => (pairOf(row.tenSrcCost) ?? pairOf(row.oneSrcCost))?.id ?? 0;

export function itemPrice(row: Costs, draws = 1): Price | undefined {
  const one = pairOf(row.itemCost);
  return one && { id: one.id, amount: one.amount * draws };
}

/** Ten draws may have a price of their own. */
export function coinPrice(row: Costs, draws = 1): Price | undefined {
  const one = pairOf(row.oneSrcCost);
  const ten = draws === 10 ? pairOf(row.tenSrcCost) : undefined;
  return ten ?? (one && { id: coinOf(row), amount: one.amount * draws });
}

const covers = (held: number, price?: Price): price is Price => price !== undefined && held >= price.amount;

/** What one or ten draws are paid with: items where they suffice, or where nothing else will do. */
export function priceOf(row: Costs, draws: number, items: number): Price | undefined {
  const inItems = itemPrice(row, draws);
  return covers(items, inItems) ? inItems : (coinPrice(row, draws) ?? inItems);
}

/** How many draws a limit still allows; one of 0 allows any. */
export const roomUnder = (limit: number, used = 0): number =>
  limit ? Math.max(0, limit - used) : Number.POSITIVE_INFINITY;

/** How many draws a bulk draw makes for what is held, at a price each, within all that limits it. */
export const bulkCount = (held: number, each: number, ...limits: number[]): number =>
  Math.max(0, Math.min(Math.floor(held / each), ...limits));

/** Who has no room at all finds the button gray, and on it what he could pay. */
export const roomShown = (places: number): number => places || Number.POSITIVE_INFINITY;

/** A bulk draw as the hall reckons it: with items while there are any, else with currency. `each` is the price of one draw. */
export function bulkOffer(row: Row, means: Means, bulk: Bulk): { count: number; each: Price } {
  const item = itemPrice(row);
  const [each, held, paidRoom] = covers(means.items, item)
    ? [item, means.items]
    : [{ id: coinOf(row), amount: bulk.price }, means.coins, roomUnder(row.dayTime, means.paid)];
  const limits = [bulk.most, roomShown(means.slots), roomUnder(row.limitCnt, means.today), paidRoom ?? Infinity];
  return { count: bulkCount(held, each.amount, ...limits), each };
}

/** Whether ten draws are there for the taking. Diamonds are never urged on anybody. */
export function tenAreDue(row: Costs, { items, coins }: Pick<Means, 'items' | 'coins'>): boolean {
  return covers(items, itemPrice(row, 10)) || (coinOf(row) !== Coin.YB && covers(coins, coinPrice(row, 10)));
}

/** The text that says which of the day's limits so many draws would pass; 0 for none. A bulk draw makes as many as there is room for. */
export function capOf(row: Costs & Limits, counttype: number, { today, paid, free, items }: Means): number {
  const draws = counttype === TEN ? 10 : 1;
  if (today !== undefined && draws > roomUnder(row.limitCnt, today)) return Refusal.CAP;
  const isPaid = !(free && counttype === ONE) && !covers(items, itemPrice(row, draws)) && coinOf(row) > 0;
  return isPaid && draws > roomUnder(row.dayTime, paid) ? Refusal.PAID_CAP : 0;
}

/** What holds for every draw before its price is looked at. */
function planFirst(row: Row, counttype: number, means: Means): Plan | undefined {
  const { slots, free } = means;
  const cap = capOf(row, counttype, means);
  if (cap) return refuse(cap);
  if (slots <= 0) return MAKE_ROOM;
  return free && counttype === ONE ? SEND : undefined;
}

function planWithItems(row: Row, counttype: number, { items }: Means): Plan | undefined {
  if (!covers(items, itemPrice(row, counttype === TEN ? 10 : 1))) return undefined;
  return counttype === CRAZY ? { step: 'send', bulkItems: items } : SEND;
}

/** `asked` is the caller's number for a bulk draw; below 0 it is reckoned here, and 0 refuses. */
function planWithCoins(row: Row, counttype: number, means: Means, bulk: Bulk, asked: number): Plan {
  const coin = coinOf(row);
  // whoever lacks diamonds is sent for the items; any other currency is earned by playing
  const tooPoor = refuse(Refusal.TOO_POOR, coin && coin !== Coin.YB ? coin : (itemPrice(row)?.id ?? coin));
  if (counttype !== CRAZY) {
    const cnt = drawsOf(counttype);
    const price = coinPrice(row, cnt);
    if (means.slots < cnt) return MAKE_ROOM;
    return covers(means.coins, price) ? { step: 'confirm', cnt, price: price.amount } : tooPoor;
  }
  const each = asked > 0 ? coinPrice(row)?.amount : bulk.price;
  const cnt = asked < 0 ? bulkOffer(row, means, bulk).count : asked;
  if (!cnt || each === undefined || means.coins < cnt * each) return tooPoor;
  return means.slots < cnt ? MAKE_ROOM : { step: 'confirm', cnt, price: cnt * each };
}

/** The request that all draws outside the summon tab share. */
export function planShared(row: Row, counttype: number, means: Means, bulk: Bulk, asked = 0): Plan {
  const first = planFirst(row, counttype, means);
  if (first) return first;
  const hasItems = covers(means.items, itemPrice(row));
  if (!hasItems && !coinOf(row)) return refuse(Refusal.NO_ITEMS, itemPrice(row)?.id);
  if (counttype === TEN && means.slots < 10) return MAKE_ROOM;
  return planWithItems(row, counttype, means) ?? planWithCoins(row, counttype, means, bulk, asked);
}

/** The summon tab's own: it leaves the room for ten tickets' heroes to the server, and asks only before diamonds go. */
export function planOnTab(row: Row, counttype: number, means: Means, bulk: Bulk): Plan {
  const plan = planFirst(row, counttype, means) ?? planWithItems(row, counttype, means);
  if (plan) return plan;
  const item = itemPrice(row);
  if (!item) {
    if (covers(means.coins, coinPrice(row, drawsOf(counttype)))) return SEND;
    return refuse(Refusal.NO_CURRENCY, row.type === SummonType.INTEGRAL ? undefined : coinOf(row));
  }
  if (counttype === TEN && means.slots >= 10 && !coinOf(row)) return refuse(Refusal.NO_ITEMS_FOR_TEN, item.id);
  return planWithCoins(row, counttype, means, bulk, -1);
}
