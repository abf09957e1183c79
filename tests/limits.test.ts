import { expect, test } from 'vitest';
import { ClanCmd, ClanCode } from '#features/clan/ClanCmd';
import { DailyInsCmd, DailyInsCode } from '#features/dailyIns/DailyInsCmd';
import { DailyTaskCmd } from '#features/dailyTask/DailyTaskCmd';
import { FriendCmd } from '#features/friend/FriendCmd';
import { GoldCmd, GoldCode } from '#features/gold/GoldCmd';
import { JueweiCmd, JueweiOper } from '#features/juewei/JueweiCmd';
import { MaterialstoreCmd, MaterialstoreCode } from '#features/materialstore/MaterialstoreCmd';
import { OrderCmd, OrderCode, Refresh } from '#features/order/OrderCmd';
import { RaceTargetCode, RaceTowerCmd, RaceWipeCode, WipeOpt } from '#features/race/RaceTowerCmd';
import { BuyResult, RefreshResult, ShopCmd, ShopID } from '#features/shop/ShopCmd';
import { SignCmd, SignCode, SignPrize } from '#features/sign/SignCmd';
import { VipGiftCmd, VipGiftCode } from '#features/vip/VipGiftCmd';
import { circleOf } from '../world/server/game/friend/relations.ts';
import { Coin, give } from '../world/server/game/kit/index.ts';
import { setLevel, setVip } from '../world/server/game/role.ts';
import { offersOf, shops } from '../world/server/game/shop/index.ts';
import { BarePlayer, bareServer } from './harness/bare.ts';

/** Asks for something, for the so-manieth time. */
type Ask = (anna: BarePlayer, time: number) => unknown;

const buy =
  (times: number): Ask =>
  (anna) => {
    const offers = offersOf(anna.player, shops.row(ShopID.ITEM));
    const site = offers.findIndex(({ tpl }) => tpl.limitTime === 5 && tpl.price);
    anna.ask(ShopCmd.REQ_BUY_ITEM, { type: ShopID.ITEM, site, times });
  };
const sign =
  (type: number, days: number): Ask =>
  (anna) =>
    anna.ask(SignCmd.CLAIM, { type, days });
const vipGift =
  (index: number): Ask =>
  (anna) =>
    anna.ask(VipGiftCmd.BUY_GIFT, { index });

/** How often he gets it, and the code with which he is refused then. */
function granted(anna: BarePlayer, ask: Ask): [times: number, code?: number] {
  let refusal: number | undefined;
  anna.player.game.onRefusal = (_cmd, _body, { code }) => (refusal = code);
  for (let time = 1; time < 99; time++) {
    ask(anna, time);
    if (refusal !== undefined) return [time - 1, refusal];
  }
  return [99];
}

// A client grays its buttons by a count of its own, so that no tap ever gets as far as this.
test.each<[string, number, number, Ask]>([
  ['goods of which there are five', 5, BuyResult.SOLD_OUT, buy(1)],
  ['the same, by twos', 2, BuyResult.SOLD_OUT, buy(2)],
  [
    'refreshes of the mystery shop, two of them free',
    12,
    RefreshResult.USED_UP,
    (anna) => anna.ask(ShopCmd.REQ_RESET, { type: ShopID.MYTH }),
  ],
  ['the reward of a day', 1, SignCode.CLAIMED_BEFORE, sign(SignPrize.FREE, 0)],
  ['that of a day to come', 0, SignCode.TOO_FEW_DAYS, sign(SignPrize.FREE, 1)],
  ['that of a payment that was never made', 0, SignCode.NO_REWARD, sign(SignPrize.PAID, 0)],
  ['a gift of his VIP level', 1, VipGiftCode.FAILED, vipGift(1)],
  ['a gift of a higher one', 0, VipGiftCode.LEVEL, vipGift(2)],
  ['gold for diamonds', 2, GoldCode.NO_USES, (anna) => anna.ask(GoldCmd.EXCHANGE, { index: 1 })],
  ['a task that is not done', 0, 1, (anna) => anna.ask(DailyTaskCmd.REQ_CPL_TASK, { theindex: 3 })],
  [
    'gifts to the guild',
    3,
    ClanCode.DONATION_LIMIT,
    (anna, time) => anna.ask(ClanCmd.REQ_CLAN_GIVE_ITEM, { nIndex: time }),
  ],
  [
    'gifts to friends',
    30,
    17,
    (anna, time) => anna.ask(FriendCmd.REQ_GIVE_GIFT, { onlyids: [circleOf(anna.player).friends[time - 1]!] }),
  ],
])('the server counts by itself: %s', (_, allowed, code, ask) => {
  const game = bareServer();
  const anna = new BarePlayer(game);
  const { player } = anna;
  setLevel(player, 60);
  setVip(player, 1);
  give(player, [
    [Coin.YB, 1e6],
    [Coin.GOLD, 1e8],
  ]);
  anna.ask(ClanCmd.REQ_CLAN_CREATE, { szClanName: '两盏灯', szNotice: '灯', levLimit: 1 });
  circleOf(player).friends = player.zone.residents.slice(0, 50).map(({ id }) => id);

  expect(granted(anna, ask)).toEqual([allowed, code]);
});

const towerReward =
  (stage: number): Ask =>
  (anna) =>
    anna.ask(RaceTowerCmd.REQ_TOWER_REWARD, { type: 0, stage });
const sweep: Ask = (anna) => anna.ask(RaceTowerCmd.REQ_TOWER_WIPE, { type: 0, opt: WipeOpt.SWEEP });

test.each<[string, number, number, Ask]>([
  ["the peerage's pay", 1, 2, (anna) => anna.ask(JueweiCmd.REQ_OPER, { eType: JueweiOper.DAILY_REWARD })],
  ['sweeps of a tower', 2, RaceWipeCode.NO_SWEEPS, sweep],
  [
    'more of them, bought as they are used',
    2,
    RaceWipeCode.NO_PURCHASES,
    (anna) => {
      sweep(anna, 0);
      anna.ask(RaceTowerCmd.REQ_TOWER_WIPE, { type: 0, opt: WipeOpt.BUY });
    },
  ],
  ["a tower's reward that he has had", 0, RaceTargetCode.CLAIMED, towerReward(5)],
  ['one for floors that he has not cleared', 0, RaceTargetCode.NOT_REACHED, towerReward(30)],
  ['free orders', 3, OrderCode.NO_FREE_REFRESH, (anna) => anna.ask(OrderCmd.REQ_REFRESH_INFO, { rType: Refresh.FREE })],
  ['chests of the daily tasks', 1, 1, (anna) => anna.ask(DailyTaskCmd.REQ_GET_LIVELESS, { tasktype: 0 })],
  [
    'entries to a dungeon, two of them free',
    6,
    DailyInsCode.NO_ENTRIES,
    (anna) => anna.ask(DailyInsCmd.REQ_CHLG, { nType: 1, nLevel: 1, num: 1 }),
  ],
  [
    'a pack of material',
    3,
    MaterialstoreCode.LIMIT_REACHED,
    (anna) => anna.ask(MaterialstoreCmd.REQ_materialstore_BUY, { giftid: 2 }),
  ],
])('and so it does for who has come far: %s', (_, allowed, code, ask) => {
  const anna = new BarePlayer(bareServer(), 'veteran', 1);
  give(anna.player, [Coin.YB, 1e6]);
  expect(granted(anna, ask)).toEqual([allowed, code]);
});
