/*
 * Asks a bare server for the same thing again and again, with no client in between, and checks how
 * often it grants this and with which code it then refuses. A row of a table gives a title, the
 * number of grants, the code and an Ask; granted repeats the Ask with a time that starts at 1, and
 * many Asks use it to prepare something once or to choose another target each time. The three
 * tables differ in the player they start with: a new one with friends and a guild, one with a
 * guild alone, and a veteran. Each row has a server of its own, so no count carries over. The
 * ladder stands apart, because its refusals come inside its answers.
 */
import { expect, test } from 'vitest';
import { HalfMonthCmd, HalfMonthCode } from '#features/activity/halfMonth/HalfMonthCmd';
import { CardFormatCmd } from '#features/card/format/CardFormatCmd';
import { FmtType } from '#features/card/format/FmtType';
import { ChatCmd } from '#features/chat/ChatCmd';
import { ChlgBookCmd, ChlgBookCode } from '#features/chlgBook/ChlgBookCmd';
import { ClanCmd, ClanCode, Post } from '#features/clan/ClanCmd';
import { ClanLeaderCmd } from '#features/clan/leader/ClanLeaderCmd';
import { Operate } from '#features/clan/leader/chieftainRules';
import { ClanRBCmd, GrabCode } from '#features/clan/redBag/ClanRBCmd';
import { CombatCmd } from '#features/combat/CombatCmd';
import { DailyInsCmd, DailyInsCode } from '#features/dailyIns/DailyInsCmd';
import { DailyTaskCmd } from '#features/dailyTask/DailyTaskCmd';
import { DilaoCmd, DilaoCode, DilaoQuery } from '#features/dilao/DilaoCmd';
import { DragonVeinCmd, DragonVeinCode } from '#features/dragonVein/DragonVeinCmd';
import { DuanCode, DuanCompetitionCmd, DuanCompetitionOptType } from '#features/duanCompetition/DuanCompetitionCmd';
import { EndlessCmd, EndlessCode } from '#features/EndlessPractice/EndlessCmd';
import { DivineAct, DivineCmd, DivineCode } from '#features/fate/FateCmd';
import { luckyRung } from '#features/fate/fateRules';
import { FriendCmd, RelationType } from '#features/friend/FriendCmd';
import { GodCastCmd, PillarCode, PillarOpt } from '#features/godCast/GodCastCmd';
import { stagesOf } from '#features/godCast/GodCastTpl';
import { GoldCmd, GoldCode } from '#features/gold/GoldCmd';
import { JueweiCmd, JueweiOper } from '#features/juewei/JueweiCmd';
import { BuyCode, LadderCmd, NoticeType } from '#features/ladder/LadderCmd';
import { CrystalParam } from '#features/levCrystal/crystalRules';
import { CrystalCode, LevCrystalCmd, LimitCode, PayWith } from '#features/levCrystal/LevCrystalCmd';
import { MapActType } from '#features/map/MapActType';
import { MarketCmd, MarketStatus, OfferCode, PlayerPage } from '#features/market/MarketCmd';
import { nextBid } from '#features/market/marketRules';
import { MaterialstoreCmd, MaterialstoreCode } from '#features/materialstore/MaterialstoreCmd';
import { OrderCmd, OrderCode, Refresh } from '#features/order/OrderCmd';
import { PfActCmd, PfActCode, PfRow } from '#features/pfAct/PfActCmd';
import { PfActTpl } from '#features/pfAct/PfActTpl';
import { RaceTargetCode, RaceTowerCmd, RaceWipeCode, WipeOpt } from '#features/race/RaceTowerCmd';
import { BuyResult, RefreshResult, ShopCmd, ShopID } from '#features/shop/ShopCmd';
import { SignCmd, SignCode, SignPrize } from '#features/sign/SignCmd';
import { SummitCmd, SummitCode } from '#features/summit/SummitCmd';
import { SummonCmd, SummonCode } from '#features/summon/SummonCmd';
import { SummonType } from '#features/summon/SummonType';
import { TurnTableCmd, TurnTableCode, Wheel } from '#features/turnTable/TurnTableCmd';
import { FightType, VideoCmd, VideoCode, VideoOperType } from '#features/video/VideoCmd';
import { VipGiftCmd, VipGiftCode } from '#features/vip/VipGiftCmd';
import { ShareCode, ShareOper, WechatShareCmd } from '#features/wechatShare/WechatShareCmd';
import { LeapCode, QianChouCode, WelfareCmd } from '#features/welfare/WelfareCmd';
import type { Id } from '#game/kyr/netconnection/Id';
import { heroBagOf } from '../world/server/game/card/index.ts';
import { windowOf } from '../world/server/game/clan/chieftain.ts';
import { guildOf } from '../world/server/game/clan/guilds.ts';
import { admit } from '../world/server/game/clan/membership.ts';
import { holdingOf } from '../world/server/game/dragonVein/holdings.ts';
import { mines } from '../world/server/game/dragonVein/tables.ts';
import { circleOf, giftsOf } from '../world/server/game/friend/relations.ts';
import { Coin, countOf, FunID, give, HOUR, parameter, pay } from '../world/server/game/kit/index.ts';
import { crystalOf } from '../world/server/game/levCrystal/state.ts';
import { lotKinds } from '../world/server/game/market/sales.ts';
import { deliverPaid } from '../world/server/game/recharge/index.ts';
import { sellerOf } from '../world/server/game/recharge/selling.ts';
import { setLevel, setVip } from '../world/server/game/role.ts';
import { offersOf, shops } from '../world/server/game/shop/index.ts';
import { summons } from '../world/server/game/summon/index.ts';
import { drawnToday } from '../world/server/game/summon/records.ts';
import { BarePlayer, bareServer } from './harness/bare.ts';

/** Asks for something, for the so-manieth time. */
type Ask = (anna: BarePlayer, time: number) => unknown;

/**
 * The number is what one request buys, not how many requests follow. Of five goods, two requests
 * by twos take four, and the third would need a sixth, so it is refused as a whole.
 */
const buy =
  (times: number): Ask =>
  (anna) => {
    const offers = offersOf(anna.player, shops.row(ShopID.ITEM));
    // Looks for goods that are limited to five and cost something. Their place in the list is what
    // the request names.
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

/**
 * A new resident each time, from index 51 on. The first 50 are already friends in this table, so
 * none of those is asked again.
 */
const relate =
  (btType: number): Ask =>
  (anna, time) =>
    anna.ask(FriendCmd.REQ_ADD_RELATION, { btType, dwOnlyId: anna.player.zone.residents[50 + time]!.id });

/** How often he gets it, and the code with which he is refused then. */
function granted(anna: BarePlayer, ask: Ask): [times: number, code?: number] {
  // Stays undefined until the server refuses. The check below compares with undefined, so that a
  // code of 0 would count as a refusal too.
  let refusal: number | undefined;
  // Takes the place of any earlier listener. If one Ask is refused more than once, the last code
  // is the one reported.
  anna.player.game.onRefusal = (_cmd, _body, { code }) => (refusal = code);
  for (let time = 1; time < 99; time++) {
    // Nothing is awaited: the refusal must have been given by the time the Ask returns, or it
    // would be put down to the next one.
    ask(anna, time);
    // The refused time is not a grant: a refusal at the sixth request gives 5.
    if (refusal !== undefined) return [time - 1, refusal];
  }
  // After 98 requests without a refusal there is no code to report. The shorter list matches no
  // row, so a limit that is gone makes the test fail and not run forever.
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
  [
    'gifts to one friend',
    1,
    18,
    (anna) => anna.ask(FriendCmd.REQ_GIVE_GIFT, { onlyids: [circleOf(anna.player).friends[0]!] }),
  ],
  [
    'gifts of friends',
    30,
    14,
    (anna) => {
      // Takes the first friend off the list and lets his gift wait, so that each request is about
      // another giver and only the daily count can stop it.
      const [giver] = circleOf(anna.player).friends.splice(0, 1);
      giftsOf(anna.player).waiting.push(giver!);
      anna.ask(FriendCmd.REQ_GET_GIFT, { onlyids: [giver!] });
    },
  ],
  ['friends', 0, 2, relate(RelationType.FRIEND)],
  ['the blacklist', 50, 3, relate(RelationType.BLOCKED)],
])('the server counts by itself: %s', (_, allowed, code, ask) => {
  const game = bareServer();
  const anna = new BarePlayer(game);
  const { player } = anna;
  // Level and VIP level are set before anything is asked: with VIP level 1 the gift with index 1
  // is his, and the one with index 2 must be refused.
  setLevel(player, 60);
  setVip(player, 1);
  // Rich enough that a refusal comes from a limit and not from an empty purse.
  give(player, [
    [Coin.YB, 1e6],
    [Coin.GOLD, 1e8],
  ]);
  // The gifts to the guild need one, and founding it comes after the level and the coins have been
  // given.
  anna.ask(ClanCmd.REQ_CLAN_CREATE, { szClanName: '两盏灯', szNotice: '灯', levLimit: 1 });
  // Exactly fifty: the list is full, so the very first new friend is refused, and yet there are
  // enough of them for the 31 requests that the limits of thirty gifts need.
  circleOf(player).friends = player.zone.residents.slice(0, 50).map(({ id }) => id);

  expect(granted(anna, ask)).toEqual([allowed, code]);
});

/** Makes a resident a member, and then an officer. */
const promote: Ask = (anna) => {
  const guild = guildOf(anna.player)!;
  // Whoever was admitted before has a guild by now, so each time finds somebody else.
  const newcomer = guild.zone.residents.find((one) => !guildOf(one))!;
  // Joins him directly, without an application, as only the appointment is under test.
  admit(guild, newcomer);
  anna.ask(ClanCmd.REQ_ACCESS_DEF, { onlyId: newcomer.id, btClanPower: Post.SUBMASTER });
};
/**
 * One call is two requests, and a refusal of either ends the count.
 */
const callForMembers: Ask = (anna) => {
  anna.ask(ClanCmd.REQ_CLAN_ALL_MASS);
  anna.ask(ClanCmd.REQ_RECRUIT_MEM);
};
/** Until a function of the next day opens. */
function awaitHours({ player }: BarePlayer, funcId: number): void {
  // The window of tomorrow always lies ahead, even when that of today is open or over. The clock
  // takes a distance, hence the subtraction of now.
  const { zone, now, game } = player;
  game.clock.skip(windowOf(zone, funcId, zone.day + 1).start - now);
}
const hunt =
  (operate: number): Ask =>
  (anna, time) => {
    // Only before the first request. If the clock moved each time, every request would fall on a
    // new day and the daily count would never fill up.
    if (time === 1) awaitHours(anna, FunID.CLAN_LEADER);
    anna.ask(ClanLeaderCmd.REQ_OPERATE, { operate });
  };
const bid: Ask = (anna, time) => {
  if (time === 1) awaitHours(anna, FunID.MARKET_CLAN);
  // Asks for the page before each bid, as the bid needs the present price of the lot and the last
  // one has raised it.
  anna.ask(MarketCmd.REQ_OPENORCLOSE, { pageInfo: [{ pageType: PlayerPage.AUCTION, openOrClose: true }] });
  const sale = anna.last(MarketCmd.RET_MARKET_INFO)!.clanSaleItem[0]!;
  const { itemOnlyID, price, saleID } = sale.saleItem[0]!;
  // The last argument is false for the first bid and true from the second on, when the lot already
  // bears a bid of his own. So the second offer is a proper one and is refused only because he
  // leads.
  const newPrice = nextBid(lotKinds.row(saleID), price, time > 1);
  anna.ask(MarketCmd.REQ_MARKET_PRICE, { clanID: sale.clanID, itemOnlyID, newPrice, status: MarketStatus.OPENIN_CLAN });
};

test.each<[string, number, number, Ask]>([
  ['vice-leaders', 2, ClanCode.POST_FULL, promote],
  ['calls for members', 5, ClanCode.RECRUIT_LIMIT, callForMembers],
  ['fights with the chieftain', 3, ClanCode.LEADER_NO_FIGHTS, hunt(Operate.FIGHT)],
  ['his diamonds, for who has not fought', 0, ClanCode.LEADER_FIGHT_FIRST, hunt(Operate.GET_DIAMOND)],
  [
    'his diamonds, twice',
    1,
    ClanCode.LEADER_TAKEN,
    (anna, time) => {
      // The diamonds need fights first. The numbers are handed on as times, so that the clock
      // moves for fight 1 and stays for 2 and 3.
      if (time === 1) for (const fight of [1, 2, 3]) hunt(Operate.FIGHT)(anna, fight);
      anna.ask(ClanLeaderCmd.REQ_OPERATE, { operate: Operate.GET_DIAMOND });
    },
  ],
  [
    'shares of one packet',
    1,
    GrabCode.ALREADY,
    (anna, time) => {
      // The delivery puts one packet before the guild, as if its goods had been paid for. It must
      // happen once, or there would be another packet to take from.
      if (time === 1) sellerOf(anna.player, 1501)!.deliver(anna.player, 1501, 1);
      anna.ask(ClanRBCmd.REQ_GET, { i64onlyid: 1 });
    },
  ],
  ['bids against himself', 1, OfferCode.ALREADY_AHEAD, bid],
])('and in a guild: %s', (_, allowed, code, ask) => {
  const anna = new BarePlayer(bareServer());
  setLevel(anna.player, 60);
  // Coins come before the founding of the guild here as well, and suffice for whatever a row
  // spends.
  give(anna.player, [Coin.YB, 1e6]);
  anna.ask(ClanCmd.REQ_CLAN_CREATE, { szClanName: '两盏灯', szNotice: '灯', levLimit: 1 });
  expect(granted(anna, ask)).toEqual([allowed, code]);
});

const towerReward =
  (stage: number): Ask =>
  (anna) =>
    anna.ask(RaceTowerCmd.REQ_TOWER_REWARD, { type: 0, stage });
/**
 * Ignores the time, so other Asks may call it with any number.
 */
const sweep: Ask = (anna) => anna.ask(RaceTowerCmd.REQ_TOWER_WIPE, { type: 0, opt: WipeOpt.SWEEP });

/** Ten at a time, when he has made all but so many of what a day allows. */
const tenDraws =
  (choukatype: number, left = 0): Ask =>
  (anna, time) => {
    const { dayType, limitCnt, itemCost } = summons.row(choukatype);
    if (time === 1) {
      // Takes away all that he has of the first cost item, so that the draws can't be paid with a
      // stock of it, whose size would change the count.
      pay(anna.player, [itemCost[0]!, countOf(anna.player, itemCost[0]!)]);
      // Books draws as made until only so many are left: with 20 left, two tens go through and the
      // third is refused. A kind without a limit gets no such entry.
      if (limitCnt) drawnToday.add(anna.player, limitCnt - left, dayType);
    }
    anna.ask(SummonCmd.REQ_SUMMON, { choukatype, counttype: SummonType.TEN });
  };

const wheel =
  (querytype: number, param: number): Ask =>
  (anna) =>
    anna.ask(TurnTableCmd.REQ_MSG, { querytype, zhuanpantype: Wheel.NORMAL, params: [param] });
/** Does something with one replay of the hall after the other, or always with the first. */
const replay =
  (opttype: number, always = false): Ask =>
  (anna, time) => {
    // The list is asked for once. Later times read the same answer, so that the places in it don't
    // shift between requests.
    if (time === 1) anna.ask(VideoCmd.REQ_OPER, { opttype: VideoOperType.REQ_INFO, fightresulttype: FightType.HOT });
    const { infos } = anna.last(VideoCmd.MSG_VIDEO)!;
    // Time 1 takes index 0, time 2 index 1 and so on. With always it stays at 0, which tests the
    // limit for one replay instead of that for the day.
    anna.ask(VideoCmd.REQ_OPER, { opttype, recordindex: infos[always ? 0 : time - 1]!.fightindex });
  };

const climb: Ask = (anna) => {
  const { floor, ins } = anna.last(GodCastCmd.MSG_INFO)!;
  // The first stage of the floor that is not among those done, read from the latest message, so
  // that each win leads on to the next stage.
  const { insId } = stagesOf(floor).find((stage) => !ins.includes(stage.insId))!;
  anna.ask(GodCastCmd.REQ_OPER, { opt: PillarOpt.FIGHT, floor, insid: insId });
  // The fight counts through its result, so this request has to follow the one that starts it.
  anna.ask(CombatCmd.REQ_CHLG_RET, { fighttype: MapActType.GODCAST });
};
/** Answers the call of a resident, as one comes each hour. */
const helpOut: Ask = (anna, time) => {
  const { game } = anna.player;
  const listen = () => game.features.tell('meanwhile', anna.player);
  // The features are told of the present moment once before the first hour passes, and again after
  // each hour.
  if (time === 1) listen();
  game.clock.skip(HOUR);
  listen();
  // The call of the resident arrives as a chat message. Its sender and its parameter go back
  // unchanged, to name the request that is being helped with.
  const { dwSrcOnlyId, i32parm1 } = anna.last(ChatCmd.MSG_CHAT_INFO)!;
  anna.ask(ChlgBookCmd.REQ_SUP, { releaseOnlyId: dwSrcOnlyId, parm: i32parm1 });
};
/** Takes a small mine that nobody holds, with the next three of his heroes. */
const takeMine: Ask = (anna, time) => {
  const { zone } = anna.player;
  // A mine he has taken has a holder from then on, so the search gives another one each time.
  const { id, robot } = mines.all.find((mine) => mine.heroAction === 1 && !holdingOf(zone, mine))!;
  // Three heroes for each mine and none twice: time 1 takes places 0 to 2, time 2 places 3 to 5.
  // The sixth request, the one to be refused, thus still needs heroes 15 to 17.
  const team = heroBagOf(anna.player).heroes.slice(3 * time - 3, 3 * time);
  // Places in a team count from 1, the index from 0.
  const setinfos = team.map(({ cardonlyid }, i) => ({ cardonlyid, cardpos: i + 1 }));
  anna.ask(DragonVeinCmd.REQ_COMPETE, { mineId: id, guardOnlyId: robot, emenyTeams: { setinfos } });
};

test.each<[string, number, number, Ask]>([
  [
    'fights for vassals',
    5,
    DilaoCode.NO_ENERGY,
    (anna) => {
      const oper = (qType: number, parm1?: Id) => anna.ask(DilaoCmd.REQ_OPER, { qType, parm1 });
      // or his places would be full first
      for (const { onlyId } of anna.last(DilaoCmd.MSG_DATA)!.slaves) oper(DilaoQuery.EQ_RELEASE, onlyId);
      // The opponents have to be asked for first, as the fight names one from the latest list.
      oper(DilaoQuery.EQ_REC);
      oper(DilaoQuery.EQ_FIGHT, anna.last(DilaoCmd.MSG_REC)!.infos[0]!.onlyId);
      anna.ask(CombatCmd.REQ_CHLG_RET, { fighttype: MapActType.DILAO });
    },
  ],
  [
    'more of them, bought',
    5,
    DilaoCode.NO_PURCHASES,
    (anna) => anna.ask(DilaoCmd.REQ_OPER, { qType: DilaoQuery.EQ_BUY }),
  ],
  [
    'fights of one hero at the divine pillar',
    1,
    PillarCode.HERO_USED,
    (anna, time) => {
      // Sends the same hunting team to the pillar each time, so the second fight brings heroes
      // that have been used already.
      const { teams } = anna.last(CardFormatCmd.MSG_FORMAT)!;
      const { infos, zhenfatype } = teams.find(({ ftype }) => ftype === FmtType.HUNT_ATK)!;
      anna.ask(CardFormatCmd.REQ_FORMAT, { ftype: FmtType.GODCAST, cardids: infos, zhenfatype });
      climb(anna, time);
    },
  ],
  [
    'fights there, each by another hero',
    10,
    PillarCode.NO_CHALLENGES,
    (anna, time) => {
      // One hero alone, and another each time, so that the limit for a single hero stays out of
      // the way and the count of challenges is reached.
      const { cardonlyid } = heroBagOf(anna.player).heroes[time - 1]!;
      anna.ask(CardFormatCmd.REQ_FORMAT, { ftype: FmtType.GODCAST, cardids: [{ cardonlyid, postype: 1 }] });
      climb(anna, time);
    },
  ],
  [
    'sweeps of the divine pillar',
    3,
    PillarCode.NO_SWEEPS,
    (anna) => {
      const { floor } = anna.last(GodCastCmd.MSG_INFO)!;
      // Always the first stage of his floor: sweeping doesn't depend on which stage is next.
      const { insId } = stagesOf(floor)[0]!;
      anna.ask(GodCastCmd.REQ_OPER, { opt: PillarOpt.SWEEP, floor, insid: insId });
    },
  ],
  [
    'matches of a division',
    5,
    DuanCode.NO_PURCHASES,
    (anna) => anna.ask(DuanCompetitionCmd.REQ_DUAN_COMPETITION, { operate: DuanCompetitionOptType.BUY_MATCH_TIME }),
  ],
  [
    'slots of the crystal',
    13,
    CrystalCode.ALL_SLOTS_OPEN,
    (anna) => anna.ask(LevCrystalCmd.REQ_OPEN_SLOT, { fromType: PayWith.COIN }),
  ],
  [
    'luck for a divination, at VIP level 4',
    8,
    DivineCode.NO_LUCK_LEFT,
    (anna, time) => {
      // Raised once, before the first divination, since the number of purchases in the title holds
      // for this level.
      if (time === 1) setVip(anna.player, 4);
      const divine = (opttype: number) => anna.ask(DivineCmd.REQ_DIVINATE, { opttype, param: luckyRung()!.id });
      // who stands high already is sold none
      while (anna.last(DivineCmd.RET_DIVINATE)?.curdivineindex) divine(DivineAct.DIVINE);
      divine(DivineAct.GET_LUCK);
    },
  ],
  [
    "the crystal's levels beyond the limit, by those who raise it",
    10,
    LimitCode.CAPPED,
    (anna) => {
      // Written straight into his state before each request, so that every one starts from the
      // same level and only the count of the raises can stop it.
      Object.assign(crystalOf(anna.player), { breach: true, maxLev: parameter(CrystalParam.LIMIT_FROM) });
      anna.ask(LevCrystalCmd.REQ_LIMIT_LEV);
    },
  ],
  ["another set of a wheel's prizes, free", 1, TurnTableCode.NOT_FREE, wheel(TurnTableCmd.REQ_REFRESH, 0)],
  ['a prize for thirty spins', 1, TurnTableCode.CLAIMED_BEFORE, wheel(TurnTableCmd.REQ_REWARD, 30)],
  [
    'a prize for ninety waves',
    1,
    EndlessCode.CLAIMED_ALREADY,
    (anna) => anna.ask(EndlessCmd.REQ_FIRST_RWD, { index: 90 }),
  ],
  [
    "a day's share of the thousand draws",
    1,
    QianChouCode.TAKEN,
    (anna) => anna.ask(WelfareCmd.QIANCHOU_CLAIM, { index: 5 }),
  ],
  [
    'the prize for one invitation',
    1,
    ShareCode.CLAIMED_ALREADY,
    (anna, time) => {
      // Adds the invitation once. The prize is then asked for twice, and the second request is the
      // one refused.
      if (time === 1) anna.ask(WechatShareCmd.OPER, { operate: ShareOper.OP_ADD });
      anna.ask(WechatShareCmd.OPER, { operate: ShareOper.OP_GETPRIZE, index: 1 });
    },
  ],
  ['likes of replays', 10, VideoCode.NO_LIKES, replay(VideoOperType.REQ_LIKE)],
  ['likes of one replay', 1, VideoCode.LIKED, replay(VideoOperType.REQ_LIKE, true)],
  ['replays that he collects', 20, VideoCode.FULL, replay(VideoOperType.REQ_COLLECT)],
  ['one of them, twice', 1, VideoCode.COLLECTED, replay(VideoOperType.REQ_COLLECT, true)],
  ['help with the book of challenges', 5, ChlgBookCode.HELPS_USED, helpOut],
  ['mines that he holds', 5, DragonVeinCode.ERR_OCCUPY_MAX, takeMine],
  [
    'the prize of a division at the summit',
    1,
    SummitCode.CLAIMED,
    (anna) => {
      // The division comes from the server's own message, so the row holds for whatever the
      // veteran has reached.
      const { maxhistorydivision: division } = anna.last(SummitCmd.MSG_SUMMIT)!;
      anna.ask(SummitCmd.REQ_SUMMIT, { operate: SummitCmd.REQ_SUMMIT_TYPE_REWARD, division });
    },
  ],
  [
    'a day of the half-month gift',
    1,
    HalfMonthCode.CLAIMED,
    (anna, time) => {
      // Bought once, as a paid order would be delivered; without it there would be no gift to
      // claim a day of.
      if (time === 1) deliverPaid(anna.player, 36201);
      anna.ask(HalfMonthCmd.REQ_GET_PRIZE, { gifttype: 1, day: 1 });
    },
  ],
  ['the gift for four days of payments', 1, LeapCode.TAKEN, (anna) => anna.ask(WelfareCmd.LEAP_CLAIM, { count: 4 })],
  [
    'thanks for following the host',
    1,
    PfActCode.CLAIMED_ALREADY,
    (anna) => anna.ask(PfActCmd.REQ_OPER, { qType: PfActTpl.get(PfRow.FOLLOW)!.index }),
  ],
  ['summons of a day, but for twenty', 2, SummonCode.CAP_REACHED, tenDraws(SummonType.ADVANCE, 20)],
  ['a hunt for diamonds, thirty times', 3, SummonCode.PAID_CAP_REACHED, tenDraws(SummonType.TACTICAL_HUNT)],
  ['a rank whose tasks are not done', 0, 1, (anna) => anna.ask(JueweiCmd.REQ_OPER, { eType: JueweiOper.RANK_UP })],
  ["the peerage's pay", 1, 2, (anna) => anna.ask(JueweiCmd.REQ_OPER, { eType: JueweiOper.DAILY_REWARD })],
  ['sweeps of a tower', 2, RaceWipeCode.NO_SWEEPS, sweep],
  [
    'more of them, bought as they are used',
    2,
    RaceWipeCode.NO_PURCHASES,
    (anna) => {
      // Uses up one before buying one, because a full store refuses the purchase with another
      // code, as the next row shows. From 2 it goes to 1 and back to 2; the third time the sweep
      // still works and the purchase is refused.
      sweep(anna, 0);
      anna.ask(RaceTowerCmd.REQ_TOWER_WIPE, { type: 0, opt: WipeOpt.BUY });
    },
  ],
  [
    'another while some are left',
    0,
    RaceWipeCode.FULL,
    (anna) => anna.ask(RaceTowerCmd.REQ_TOWER_WIPE, { type: 0, opt: WipeOpt.BUY }),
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
  // A veteran has the heroes, floors and divisions that these rows build on, which a new player
  // would lack.
  const anna = new BarePlayer(bareServer(), 'veteran', 1);
  // Keeps the paid rows from ending for want of diamonds before their limit is reached.
  give(anna.player, [Coin.YB, 1e6]);
  expect(granted(anna, ask)).toEqual([allowed, code]);
});

// The answer itself carries the code here and no refusal is raised, so granted would see nothing
// and the codes are listed by hand.
test('the ladder, which refuses in its own words, sells five more challenges a day', () => {
  const anna = new BarePlayer(bareServer(), 'veteran', 1);
  const buyOne = () => {
    anna.ask(LadderCmd.REQ_INFO, { querytype: NoticeType.BUY_TIME });
    return anna.last(LadderCmd.RET_BUYTIME)!.thecode;
  };
  // Asks six times in order: five purchases answer 0, and the sixth must give the code for none
  // left.
  expect(Array.from({ length: 6 }, buyOne)).toEqual([0, 0, 0, 0, 0, BuyCode.NO_PURCHASES]);
});
