import { controls } from '../activity/calendar.ts';
import { runningFor, runOf } from '../activity/index.ts';
import { chestSeconds } from '../campaign.ts';
import {
  Coin,
  countOf,
  type Feature,
  FunID,
  type Goods,
  give,
  HOUR,
  kept,
  MINUTE,
  type Player,
  pay,
} from '../kit/index.ts';
import { restock, shops, tellShops } from '../shop/index.ts';

/** One coin is found in so many seconds of the idle hunt, for as long as its chest takes things. */
const A_COIN = 10 * MINUTE;
const A_QUICK_HUNT = (2 * HOUR) / A_COIN;

/** The first day of the run that his coins are for, and until when the hunt has been paid. */
const huntOf = kept('afkShop', () => ({ start: 0, paidUntil: 0 }));

/** Coins and limits last for one run. */
function beginRun(player: Player): void {
  const hunt = huntOf(player);
  const start = runOf(player.zone, FunID.AFKSHOP)?.start ?? 0;
  if (hunt.start === start) return;
  Object.assign(hunt, { start, paidUntil: player.now });
  const shop = shops.row(Number(controls.row(FunID.AFKSHOP).orther));
  pay(player, [Coin.AFK1, countOf(player, Coin.AFK1)]);
  restock(player, shop);
  tellShops(player, [shop]);
}

/** For how long the hunt has found coins that nobody has claimed. */
const unpaidSeconds = (player: Player) => Math.min(chestSeconds(player), player.now - huntOf(player).paidUntil);
const coinsFor = (seconds: number) => Math.floor(seconds / A_COIN);

function find(player: Player, coins: number, shown: Goods[] = []): void {
  if (runningFor(player, FunID.AFKSHOP)) shown.push(give(player, [Coin.AFK1, coins]));
}

/** While its event runs, the idle hunt also finds the coins of a shop of their own. */
export const afkShop: Feature = {
  after: ['shop'],
  enter: beginRun,
  newDay: beginRun,
  events: { [FunID.AFKSHOP]: {} },
  deeds: {
    lookedIntoChest(player, { shown }) {
      if (runningFor(player, FunID.AFKSHOP)) shown?.push([Coin.AFK1, coinsFor(unpaidSeconds(player))]);
    },
    claimedIdleRewards(player, { shown }) {
      const seconds = unpaidSeconds(player);
      huntOf(player).paidUntil = player.now - (seconds % A_COIN);
      find(player, coinsFor(seconds), shown);
    },
    foughtQuickly: (player, { count, shown }) => find(player, A_QUICK_HUNT * count, shown),
  },
  veteran(player) {
    beginRun(player);
    give(player, [Coin.AFK1, 860]);
  },
};
