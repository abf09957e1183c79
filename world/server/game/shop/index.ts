/*
 * Answers what players ask of the shops: to see them, to buy, to refresh, and to let one shop
 * refresh and buy by itself. What stands on the shelves and how much of it was bought is kept by
 * the shelves; here the conditions are checked, the price is taken and the goods are handed over.
 * Purchases by hand and automatic ones both go through `sell`, and both ways of refreshing through
 * `refresh`. Neither of these looks at the conditions, so callers have to do that first.
 */
import { OthersCmd } from '#features/Others/OthersCmd';
import { AutoBuyOpt, AutoBuyResult, BuyResult, RefreshResult, ShopCmd, ShopGate, ShopID } from '#features/shop/ShopCmd';
import {
  buyableOf,
  isRefreshedByHand,
  leftOf,
  mostAtOnce,
  priceOf,
  refreshesOf,
  refreshPriceOf,
  TEN_TIMES,
} from '#features/shop/shopRules';
import type { ShopTpl } from '#features/shop/tpl/ShopTpl';
import { VipPrivilegeType } from '#features/vip/VipPrivilegeType';
import {
  asItems,
  canPay,
  countOf,
  did,
  FAILED,
  type Feature,
  FunID,
  type Goods,
  give,
  hasRoom,
  kept,
  need,
  needCount,
  needOpen,
  type Player,
  pay,
  reward,
  times,
} from '../kit/index.ts';
import { privilegeOf } from '../vip/index.ts';
import {
  isOldEnough,
  isSelling,
  noteBought,
  offersOf,
  paidRefreshes,
  refreshesUsed,
  restock,
  type Shop,
  shops,
  tellShops,
  useFreeRefresh,
  waresOf,
} from './shelves.ts';

export { offersOf, restock, shops, tellShops } from './shelves.ts';

declare module '../kit/deeds.ts' {
  interface Deeds {
    /** So many goods in the shop `of`. */
    boughtInShop: Plain;
    refreshedShop: Plain;
  }
}

/**
 * A gate that isn't listed here is answered with `FLOOR_TOO_LOW` when a purchase fails on it.
 */
const GATE_CODES: Readonly<Record<number, number>> = {
  [ShopGate.ARENA_WINS]: BuyResult.ARENA_TOO_LOW,
  [ShopGate.ENDLESS]: BuyResult.ENDLESS_TOO_LOW,
  [ShopGate.GEM_STARS]: BuyResult.TOO_FEW_STARS,
};
/** What the veteran has at least of whatever a shop takes. */
const POCKET_MONEY = 3000;

/** The goods that the mystery shop buys by itself. */
const choiceOf = kept('shop.choice', () => ({ items: [] as number[] }));

/**
 * Other features bring the gates, and the first that knows this one is asked. If none does,
 * progress is 0, so goods that require 0 can still be bought.
 */
const progressOf = (player: Player, gate: number): number =>
  player.game.features
    .having('shopGates')
    .map(({ shopGates }) => shopGates[gate as ShopGate])
    .find(Boolean)?.(player) ?? 0;

/**
 * Where no feature sets a floor for the shop, `Infinity` lets goods of every floor pass.
 */
const topFloorOf = (player: Player, shopId: number): number =>
  player.game.features
    .having('shopFloors')
    .map(({ shopFloors }) => shopFloors[shopId])
    .find(Boolean)?.(player) ?? Infinity;

/**
 * Goods with an exchange cost are paid for with that alone; the ordinary price counts only where
 * there is none.
 */
const costOf = (tpl: ShopTpl): Goods => (tpl.exChangeItemCost.length ? tpl.exChangeItemCost : priceOf(tpl));
const contentsOf = ({ itemID, itemNum }: ShopTpl, count: number): Goods => [itemID, itemNum * count];

function needShop(player: Player, id: number, code: number): Shop {
  const shop = need(shops.get(id), code);
  need(isSelling(player, shop), code);
  return shop;
}

/** Takes the price, and gives what the player is to get for it. */
function sell(player: Player, shop: Shop, tpl: ShopTpl, count: number): Goods {
  // Paying comes first, so that a purchase that fails isn't counted against the limit. The goods
  // are only returned: by hand they go through `reward`, in automatic buying through `give`, with
  // one tip for all at the end.
  pay(player, times(costOf(tpl), count), BuyResult.NOT_ENOUGH);
  noteBought(player, shop, tpl.id, count);
  did(player, 'boughtInShop', { of: shop.id, count });
  return contentsOf(tpl, count);
}

const refreshesLeft = (player: Player, shop: Shop) =>
  refreshesOf(shop, refreshesUsed(player, shop), privilegeOf(player, VipPrivilegeType.MYTH_SHOP));

/** Why a shop can't be refreshed now, if it can't. */
function obstacleTo(player: Player, shop: Shop): 'USED_UP' | 'NOT_ENOUGH' | undefined {
  const { free, paid } = refreshesLeft(player, shop);
  if (free) return undefined;
  if (!paid) return 'USED_UP';
  return canPay(player, refreshPriceOf(shop)) ? undefined : 'NOT_ENOUGH';
}

/** Nobody pays while he has a free one. */
function refresh(player: Player, shop: Shop): void {
  if (refreshesLeft(player, shop).free) useFreeRefresh(player, shop);
  else {
    pay(player, refreshPriceOf(shop));
    paidRefreshes.add(player, 1, shop.id);
  }
  // The shelves are filled only after the refresh has been paid for or a free one used, so a
  // failed payment leaves the old goods in place.
  restock(player, shop);
  did(player, 'refreshedShop', { of: shop.id });
}

/** Buys all that can be had of the chosen goods. */
function buyChosen(player: Player, shop: Shop) {
  return offersOf(player, shop).flatMap((offer, site) => {
    const { tpl } = offer;
    const count = choiceOf(player).items.includes(tpl.id) ? buyableOf(offer, (id) => countOf(player, id)) : 0;
    // Asked beforehand rather than left to `sell`, where a failed payment would break off the
    // round after earlier goods were already bought. Each offer is bought in its full `count` or
    // not at all, and what it costs is gone when the next one is looked at.
    const isPossible =
      count > 0 && canPay(player, times(costOf(tpl), count)) && hasRoom(player, contentsOf(tpl, count));
    return isPossible ? [{ site, count, goods: give(player, sell(player, shop, tpl, count)) }] : [];
  });
}

function refreshAndBuy(player: Player, shop: Shop, wanted: number): void {
  const obstacle = obstacleTo(player, shop);
  // Refuses if not even the first refresh is possible. After this at least one round takes place,
  // which `rounds.at(-1)!` relies on further down.
  need(!obstacle, obstacle && AutoBuyResult[obstacle]);
  const rounds: ReturnType<typeof buyChosen>[] = [];
  // Looks again before each round and stops without an error. If ten are wanted but only three
  // free refreshes are left and no money, three rounds are played.
  while (rounds.length < wanted && !obstacleTo(player, shop)) {
    refresh(player, shop);
    rounds.push(buyChosen(player, shop));
  }
  // The goods of all rounds are told, but places only of the last one: every refresh draws the
  // shelves anew, so earlier places no longer mean anything.
  const infos = asItems(rounds.flat().map(({ goods }) => goods));
  const { free, paid } = refreshesLeft(player, shop);
  player.send(ShopCmd.RET_BUY_AUTOSHOP, {
    times: free + paid,
    gets: infos.map(({ itemid, itemcount }) => ({ key: itemid, val: itemcount })),
    shopinfo: rounds.at(-1)!.map(({ site, count }) => ({ type: shop.id, site, times: count })),
  });
  tellShops(player, [shop]);
  if (infos.length) player.send(OthersCmd.TIP_GOT_ITEM, { infos });
}

/** All shops that sell for currencies and items. */
export const shop: Feature = {
  enter: (player) => tellShops(player),
  newDay: (player) => tellShops(player),
  deeds: {
    // Goods whose skin the player has count as sold out, so a new skin changes what the shops
    // show.
    activatedSkin: (player) => tellShops(player),
    reachedLevel(player, { level, count }) {
      // `count` is the number of levels gained. Reaching 20 with a count of 3 matches goods that
      // require 18, 19 or 20.
      const isNew = ({ reqLev }: ShopTpl) => reqLev <= level && reqLev > level - count;
      const stocked = shops.all.filter(({ id }) => waresOf(id).some(isNew));
      if (stocked.length) tellShops(player, stocked);
    },
  },
  requests: {
    [ShopCmd.REQ_SHOP_LOG](player, { is_all, types }) {
      tellShops(player, is_all ? shops.all : shops.all.filter(({ id }) => types.includes(id)));
    },
    [ShopCmd.REQ_BUY_ITEM](player, { type, site, times: count }) {
      const shop = needShop(player, type, BuyResult.NOT_ALLOWED);
      const offer = need(offersOf(player, shop)[site], BuyResult.NOT_ALLOWED);
      const { tpl } = offer;
      needCount(count, mostAtOnce(tpl), BuyResult.TOO_MANY);
      // `offersOf` also holds goods that the player can't have yet, though they are shown to him
      // as empty places. The client could still name such a place, so each condition is checked
      // again here.
      need(isOldEnough(player, tpl), BuyResult.TOO_EARLY);
      need(progressOf(player, tpl.funReqID) >= tpl.funReqNum, GATE_CODES[tpl.funReqID] ?? BuyResult.FLOOR_TOO_LOW);
      need(!tpl.floor || tpl.floor <= topFloorOf(player, shop.id), BuyResult.NOT_ALLOWED);
      need(count <= leftOf(offer), BuyResult.SOLD_OUT);
      reward(player, sell(player, shop, tpl, count));
      player.send(ShopCmd.RET_BUY_ITEM, { type, site, times: count, result: BuyResult.SUCCESS });
    },
    [ShopCmd.REQ_RESET](player, { type, is_free }) {
      const shop = needShop(player, type, RefreshResult.NOT_ALLOWED);
      need(isRefreshedByHand(shop), RefreshResult.NOT_ALLOWED);
      // Who asks for a free refresh is refused rather than charged. Who doesn't ask for one still
      // gets it if one is left, as `refresh` uses those first.
      need(!is_free || refreshesLeft(player, shop).free, RefreshResult.USED_UP);
      const obstacle = obstacleTo(player, shop);
      need(!obstacle, obstacle && RefreshResult[obstacle]);
      refresh(player, shop);
      tellShops(player, [shop]);
      player.send(ShopCmd.RET_RESET, { type, is_free, result: RefreshResult.SUCCESS });
    },
    [ShopCmd.REQ_BUY_AUTOSHOP](player, { type, items, do_type }) {
      needOpen(player, FunID.MYTH_BUY_ALL);
      need(type === ShopID.MYTH);
      if (do_type === AutoBuyOpt.CHOOSE) {
        // Goes through the shop's own goods and not the list as sent, so unknown ids drop out and
        // an id named twice is kept once.
        choiceOf(player).items = waresOf(type).flatMap(({ id }) => (items.includes(id) ? [id] : []));
      } else {
        need(do_type === AutoBuyOpt.ONCE || do_type === AutoBuyOpt.TEN_TIMES);
        refreshAndBuy(player, shops.row(type), do_type === AutoBuyOpt.ONCE ? 1 : TEN_TIMES);
      }
    },
  },
  refused(player, code, cmd) {
    // The general `FAILED` is translated into each answer's own code for it; more exact codes pass
    // unchanged.
    const or = (failed: number) => (code === FAILED ? failed : code);
    if (cmd === ShopCmd.REQ_BUY_ITEM) player.send(ShopCmd.RET_BUY_ITEM, { result: or(BuyResult.FAILED) });
    else if (cmd === ShopCmd.REQ_RESET) player.send(ShopCmd.RET_RESET, { result: or(RefreshResult.FAILED) });
    else if (cmd === ShopCmd.REQ_SHOP_LOG) player.result(cmd, code);
    else player.send(ShopCmd.RET_BUY_AUTOSHOP, { error: or(AutoBuyResult.FAILED) });
  },
  veteran(player) {
    for (const { costItemID, wealthType } of shops.all) {
      const money = costItemID || wealthType;
      // Only fills up: who has 2800 gets 200, who has 5000 gets nothing. As the purse is counted
      // anew for each shop, a currency that several shops take isn't given twice.
      give(player, [money, Math.max(0, POCKET_MONEY - countOf(player, money))]);
    }
  },
};
