import { ShopCmd, ShopRefreshType } from '#features/shop/ShopCmd';
import { isRefreshedByHand, type Offer } from '#features/shop/shopRules';
import { ShopTpl } from '#features/shop/tpl/ShopTpl';
import { ShopTypeTpl } from '#features/shop/tpl/ShopTypeTpl';
import type { Partly, stshop_struct } from '#game/kyr/netconnection/command';
import { during } from '../activity/calendar.ts';
import { shownRun } from '../activity/index.ts';
import { hasSkinAmong } from '../fashion/owned.ts';
import {
  type Chance,
  Counter,
  DAILY,
  DAY,
  kept,
  MONTHLY,
  type Period,
  type Player,
  table,
  WEEKLY,
} from '../kit/index.ts';
import { levelOf } from '../role.ts';

export const shops = table(ShopTypeTpl, {
  places: ['#货位|s', Number],
  regain: '自动刷新间隔|d',
  event: ['#活动|s', Number],
});
const wares = table(ShopTpl, { weight: ['#权重|s', Number], floor: ['#层|s', Number] });
export type Shop = (typeof shops.all)[number];
type Ware = (typeof wares.all)[number];

export const waresOf = (shopId: number): Ware[] => wares.all.filter(({ typeID }) => typeID === shopId);

export const isOldEnough = (player: Player, { reqLev, reqOpenSrvDay }: ShopTpl): boolean =>
  levelOf(player) >= reqLev && player.zone.day > reqOpenSrvDay;

/** The shop of an event sells while that is shown. */
export const isSelling = (player: Player, { reqOpenSrvDay, event }: Shop): boolean =>
  player.zone.day > reqOpenSrvDay && (!event || shownRun(player, event) !== undefined);

interface Shelf {
  /** The period that it is of. */
  period: number | string;
  /** What was drawn for it; none in a shop that has all its goods. */
  drawn?: number[];
  /** By the goods' ids. */
  bought: Record<number, number>;
  /** When all free refreshes are back. */
  restedAt: number;
}

const shelvesOf = kept('shop', (): Record<number, Shelf> => ({}));
export const paidRefreshes = new Counter('shop.refreshes', DAILY);

const PERIODS: Readonly<Record<number, Period>> = {
  [ShopRefreshType.DAY]: DAILY,
  [ShopRefreshType.WEEK]: WEEKLY,
  [ShopRefreshType.MONTH]: MONTHLY,
};

function draw(player: Player, shop: Shop, chance: Chance): number[] | undefined {
  if (!isRefreshedByHand(shop) || !shop.places) return undefined;
  const pool = new Set(waresOf(shop.id).filter((ware) => isOldEnough(player, ware)));
  const drawn: number[] = [];
  while (pool.size && drawn.length < shop.places) {
    const ware = chance.pick([...pool], ({ weight }) => weight || 1);
    pool.delete(ware);
    drawn.push(ware.id);
  }
  return drawn;
}

/**
 * A purchase names only a place, so goods change places only when the player refreshes. What time renews is how many there
 * are of each.
 */
function shelfOf(player: Player, shop: Shop): Shelf {
  const shelves = shelvesOf(player);
  const period = (shop.event ? during(shop.event) : PERIODS[shop.refresh])?.(player.zone) ?? 0;
  if (shelves[shop.id]?.period !== period) {
    const drawn = draw(player, shop, player.zone.chance('shop', shop.id, String(player.id)));
    shelves[shop.id] = { period, bought: {}, restedAt: 0, ...(drawn && { drawn }) };
  }
  return shelves[shop.id]!;
}

/** What stands on a shop's shelves, by its place. */
export function offersOf(player: Player, shop: Shop): (Offer & { tpl: Ware })[] {
  const { drawn, bought } = shelfOf(player, shop);
  const rows = drawn?.flatMap((id) => wares.get(id) ?? []) ?? waresOf(shop.id);
  return rows.map((tpl) => {
    const isHad = hasSkinAmong(player, [{ dwBaseId: tpl.itemID }]);
    return { tpl, ins: { already_buy_num: isHad ? tpl.limitTime : (bought[tpl.id] ?? 0) } };
  });
}

export function noteBought(player: Player, shop: Shop, goodsId: number, count: number): void {
  const { bought } = shelfOf(player, shop);
  bought[goodsId] = (bought[goodsId] ?? 0) + count;
}

/** Fills the shelves anew: for a refresh, or for an event whose shop begins again with each run. */
export function restock(player: Player, shop: Shop): void {
  const shelf = shelfOf(player, shop);
  shelf.bought = {};
  if (shelf.drawn) shelf.drawn = draw(player, shop, player.chance);
}

/** Free refreshes come back one by one; in a shop that names no time for that, one a day. */
export function useFreeRefresh(player: Player, shop: Shop): void {
  const shelf = shelfOf(player, shop);
  shelf.restedAt = Math.max(shelf.restedAt, player.now) + (shop.regain || DAY);
}

export function refreshesUsed(player: Player, shop: Shop) {
  const regain = shop.regain || DAY;
  const rest = Math.max(0, Math.ceil(shelfOf(player, shop).restedAt - player.now));
  return {
    times_free: Math.ceil(rest / regain),
    times_charge: paidRefreshes.of(player, shop.id),
    next_gain_free_times: rest && (rest % regain || regain),
  };
}

function secondsToRenewal({ zone, now }: Player, { refresh }: Shop): number {
  const { day, weekday, month } = zone;
  const days: Record<number, number> = {
    [ShopRefreshType.DAY]: 1,
    [ShopRefreshType.WEEK]: 8 - weekday,
    [ShopRefreshType.MONTH]: month.end - day,
  };
  return days[refresh] ? Math.ceil(zone.startOf(day + days[refresh]) - now) : 0;
}

/** A place is empty while the shop is closed, and until the player is old enough for its goods. */
const recordOf = (player: Player, shop: Shop): Partly<stshop_struct> => ({
  ...refreshesUsed(player, shop),
  next_refresh_gap: secondsToRenewal(player, shop),
  items: offersOf(player, shop).map(({ tpl, ins }) =>
    isSelling(player, shop) && isOldEnough(player, tpl) ? { ...ins, goods_id: tpl.id, floor_num: tpl.floor } : {},
  ),
});

export function tellShops(player: Player, told: readonly Shop[] = shops.all): void {
  player.send(ShopCmd.MSG_SHOP_LOG, {
    types: told.map(({ id }) => id),
    shops: told.map((shop) => recordOf(player, shop)),
  });
}
