// What goods cost and how many can be had. The world asks the same.
import { ShopID, ShopRefreshType } from './ShopCmd.ts';
import type { ShopTpl } from './tpl/ShopTpl.ts';
import type { ShopTypeTpl } from './tpl/ShopTypeTpl.ts';

/** A currency or an item, and how much of it. */
type Price = readonly [id: number, amount: number];

export interface Offer {
  readonly tpl: ShopTpl;
  readonly ins: { readonly already_buy_num: number };
}

/** Of one purchase, where the row sets no maximum. */
const MOST_AT_ONCE = 999;
export const TEN_TIMES = 10;

export const priceOf = ({ exChangeItemCost: [itemCost], moneyType, price }: ShopTpl): Price =>
  itemCost ? [itemCost.dwBaseId, itemCost.dwCount] : [moneyType, price];

export const isLimited = ({ limitType, limitTime }: ShopTpl): boolean => limitType !== 0 && limitTime > 0;

export const leftOf = ({ tpl, ins }: Offer): number =>
  isLimited(tpl) ? Math.max(0, tpl.limitTime - ins.already_buy_num) : Number.POSITIVE_INFINITY;

export const isSoldOut = (offer: Offer): boolean => leftOf(offer) === 0;

export const mostAtOnce = ({ singleBuyMax }: ShopTpl): number => singleBuyMax || MOST_AT_ONCE;

/** How many one purchase can take, for somebody who has `heldOf` of each currency and item. */
export function buyableOf(offer: Offer, heldOf: (id: number) => number): number {
  const [id, amount] = priceOf(offer.tpl);
  const affordable = amount > 0 ? Math.floor(heldOf(id) / amount) : Number.POSITIVE_INFINITY;
  return Math.min(affordable, leftOf(offer), mostAtOnce(offer.tpl));
}

export const bySort = (a: Offer, b: Offer): number => a.tpl.sort - b.tpl.sort || a.tpl.id - b.tpl.id;
export const soldOutLast = (a: Offer, b: Offer): number => Number(isSoldOut(a)) - Number(isSoldOut(b));

export const isRefreshedByHand = ({ refresh }: ShopTypeTpl): boolean =>
  refresh === ShopRefreshType.ITEM || refresh === ShopRefreshType.COIN;

export const refreshPriceOf = ({ refreshCost: [id = 0, amount = 0] }: ShopTypeTpl): Price => [id, amount];

/** How many refreshes can be paid for a day. The VIP privilege counts in the mystery shop alone. */
export const paidCapOf = ({ id, costRefreshNum }: ShopTypeTpl, privilege: number): number =>
  costRefreshNum + (id === ShopID.MYTH ? privilege : 0);

/** What there is of `wanted` refreshes: the free ones go first. */
export function refreshesOf(
  tpl: ShopTypeTpl,
  used: { readonly times_free: number; readonly times_charge: number },
  privilege: number,
  wanted = Number.POSITIVE_INFINITY,
): { free: number; paid: number } {
  const free = Math.min(wanted, Math.max(0, tpl.freeRefreshNum - used.times_free));
  return { free, paid: Math.min(wanted - free, Math.max(0, paidCapOf(tpl, privilege) - used.times_charge)) };
}
