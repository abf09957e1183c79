/*
 * Plays guild features from outside: bare players send requests to a bare server, and the tests
 * compare the replies, the last message of a kind, the coins held or the server's own state.
 * Before each test a new game is made in which anna leads a guild and bert is a plain member, so
 * no test depends on another. Time moves only where a test skips the clock, which all players of
 * the game share. Replies are compared as short strings of a message's number and, after a colon,
 * its code.
 */
import { beforeEach, describe, expect, test } from 'vitest';
import { ClanBossCmd } from '#features/clan/boss/ClanBossCmd';
import { ClanCmd, Post } from '#features/clan/ClanCmd';
import { ClanLeaderCmd } from '#features/clan/leader/ClanLeaderCmd';
import { Operate } from '#features/clan/leader/chieftainRules';
import { ClanRBCmd, GrabCode } from '#features/clan/redBag/ClanRBCmd';
import { ClanSkillCmd } from '#features/clan/skill/ClanSkillCmd';
import { JOBS } from '#features/clan/skill/skillRules';
import { MailCmd } from '#features/mail/MailCmd';
import { MarketCmd, MarketStatus, OfferCode } from '#features/market/MarketCmd';
import { dividendOf } from '#features/market/marketRules';
import { RankID } from '#features/rank/RankID';
import { BarePlayer, bareServer } from '../../../../tests/harness/bare.ts';
import { instances } from '../combat/compose.ts';
import { compose, pooled, teamSide } from '../combat/index.ts';
import { powerOf, teamOf } from '../format/index.ts';
import { Chance, Coin, countOf, DAY, FunID, give, parameter } from '../kit/index.ts';
import { salesOf } from '../market/sales.ts';
import { rankingOf } from '../rank/rankings.ts';
import { sellerOf } from '../recharge/selling.ts';
import { setLevel } from '../role.ts';
import { bossSide } from './boss.ts';
import { windowOf } from './chieftain.ts';
import { findGuild, guildOf } from './guilds.ts';
import { admit, dismiss } from './membership.ts';

let anna: BarePlayer;
let bert: BarePlayer;
let clanID: number;

/**
 * Skips the clock of the whole game, so bert and the guests grow older with anna.
 */
const pass = (seconds: number) => anna.player.game.clock.skip(seconds);
const founding = { szClanName: '两盏灯', szNotice: '灯', levLimit: 1 };

// Level and coins come before the guild requests that may depend on them. Bert is a member
// straight away, since a new guild takes people in without an answer until a test changes that
// with REQ_AUTOSET.
beforeEach(() => {
  const game = bareServer();
  [anna, bert] = [new BarePlayer(game, 'anna'), new BarePlayer(game, 'bert')];
  for (const { player } of [anna, bert]) {
    setLevel(player, 60);
    give(player, [Coin.YB, 5000]);
  }
  anna.ask(ClanCmd.REQ_CLAN_CREATE, founding);
  clanID = guildOf(anna.player)!.id;
  bert.ask(ClanCmd.REQ_CLAN_ADD, { clanID });
});

test('the world checks posts and names again', () => {
  const onlyId = anna.player.id;
  // Codes and requests pair up by position, so a new request needs its code at the same place. All
  // of them are refused, which leaves the guild as it was for the requests after them.
  expect([
    bert.ask(ClanCmd.REQ_CLAN_NOTICE_DEF, { szNotice: '我的' }),
    bert.ask(ClanCmd.REQ_ACCESS_DEF, { onlyId, btClanPower: 0 }),
    bert.ask(ClanCmd.REQ_DEL_MEMBER, { onlyId }),
    bert.ask(ClanCmd.REQ_CLAN_SET_IN, { onlyid: onlyId }),
    bert.ask(ClanCmd.REQ_DISPOSE),
    bert.ask(ClanCmd.REQ_CLAN_CREATE, founding),
    anna.ask(ClanCmd.REQ_ACCESS_DEF, { onlyId, btClanPower: 0 }),
    anna.ask(ClanCmd.REQ_CLAN_GIVE_ITEM, { nIndex: 3 }),
  ]).toEqual([22, 43, 41, 33, 48, 2, 44, 25].map((code) => [`6.1:${code}`]));
  // The same founding request got code 2 while bert was still a member. Outside the guild he gets
  // past that check and meets the one for the name, which anna's guild already bears.
  bert.ask(ClanCmd.REQ_EXIT);
  expect(bert.ask(ClanCmd.REQ_CLAN_CREATE, founding)).toEqual(['6.1:17']);
});

test('nobody expels his like', () => {
  const carl = new BarePlayer(anna.player.game, 'carl');
  setLevel(carl.player, 60);
  carl.ask(ClanCmd.REQ_CLAN_ADD, { clanID });
  const expel = () => carl.ask(ClanCmd.REQ_DEL_MEMBER, { onlyId: bert.player.id });
  // Carl is refused as a plain member, refused again when both are submasters, and succeeds only
  // once bert alone is put back to 0.
  expect(expel()).toEqual(['6.1:41']);
  for (const { player } of [bert, carl])
    anna.ask(ClanCmd.REQ_ACCESS_DEF, { onlyId: player.id, btClanPower: Post.SUBMASTER });
  expect(expel()).toEqual(['6.1:41']);
  anna.ask(ClanCmd.REQ_ACCESS_DEF, { onlyId: bert.player.id, btClanPower: 0 });
  // The length matches whatever it is; what counts is that bert has no guild afterwards.
  expect([expel().length, guildOf(bert.player)]).toEqual([expect.any(Number), undefined]);
});

test('an officer hears at once that another has called for members, which makes the next call dearer', () => {
  anna.ask(ClanCmd.REQ_ACCESS_DEF, { onlyId: bert.player.id, btClanPower: Post.SUBMASTER });
  anna.ask(ClanCmd.REQ_RECRUIT_MEM);
  // Bert has asked for nothing since his promotion, so this count can only have been sent to him
  // unasked.
  expect(bert.last(ClanCmd.RET_CLAN_ALL_MASS)!.dailyRecruit).toBe(1);
});

test('what a member gives shows in the hall of all, or the next to give would read both gifts as his own', () => {
  // Reads the last hall message that a player got without asking for a new one, so bert's figure
  // proves that anna's gift was pushed to him.
  const fundsOf = (one: BarePlayer) => one.last(ClanCmd.RET_CLAN_INFO)!.Clandb!.i64CurrentExp;
  anna.ask(ClanCmd.REQ_CLAN_GIVE_ITEM, { nIndex: 1 });
  expect(fundsOf(anna)).toBeGreaterThan(0);
  expect(fundsOf(bert)).toBe(fundsOf(anna));
});

test('an application can be taken back until somebody has answered it', () => {
  const carl = new BarePlayer(anna.player.game, 'carl');
  setLevel(carl.player, 60);
  // From here on applications wait for an answer, which gives carl something to take back.
  anna.ask(ClanCmd.REQ_AUTOSET, { _AutoType: 1, level: 1, combat: 0 });
  // Without an application there is nothing to cancel, hence a different code from the one after
  // he has applied.
  expect(carl.ask(ClanCmd.REQ_CANCEL_JOIN, { clanID })).toContain('6.1:68');
  carl.ask(ClanCmd.REQ_CLAN_ADD, { clanID });
  expect(carl.ask(ClanCmd.REQ_CANCEL_JOIN, { clanID })).toEqual(['6.35', '6.1:69']);
  // Anna answers too late: the withdrawn application must be gone for her as well.
  expect(anna.ask(ClanCmd.REQ_CLAN_SET_IN, { onlyid: carl.player.id })).toEqual(['6.1:36']);
});

test('only the first leaving is free of the wait, and dissolving frees all', () => {
  bert.ask(ClanCmd.REQ_EXIT);
  bert.ask(ClanCmd.REQ_CLAN_ADD, { clanID });
  bert.ask(ClanCmd.REQ_EXIT);
  // The first return came at once; after the second leaving the same request is refused until a
  // day has gone by.
  expect(bert.ask(ClanCmd.REQ_CLAN_ADD, { clanID })).toEqual(['6.1:108']);
  pass(DAY);
  bert.ask(ClanCmd.REQ_CLAN_ADD, { clanID });
  expect(guildOf(bert.player)?.id).toBe(clanID);
  anna.ask(ClanCmd.REQ_DISPOSE);
  // Looking the guild up by its number shows that it is gone itself, not just that its members
  // were let out.
  expect([guildOf(anna.player), guildOf(bert.player), findGuild(anna.player.zone, clanID)]).toEqual([
    undefined,
    undefined,
    undefined,
  ]);
});

describe('a guild always has somebody who leads it', () => {
  // Lets the game attend to a player who is present but sends no request. The changes of leader
  // below are looked for after this step.
  const lookIn = ({ player }: BarePlayer) => player.game.linger(player);
  // Finds the guild anew each time, so the name is never that of an earlier look.
  const leaderOf = () => findGuild(anna.player.zone, clanID)!.leader.name;

  test('a resident who was made the leader hands it on at his next visit, to who has done the most', () => {
    const guild = findGuild(anna.player.zone, clanID)!;
    const loner = anna.player.zone.residents.find((one) => !guildOf(one))!;
    admit(guild, loner);
    // Anna gives nothing, so bert has done the most and is the one to expect as heir.
    bert.ask(ClanCmd.REQ_CLAN_GIVE_ITEM, { nIndex: 1 });
    anna.ask(ClanCmd.REQ_ACCESS_DEF, { onlyId: loner.id, btClanPower: Post.MASTER });
    lookIn(bert);
    // No time has passed since the appointment, so the resident still leads. A day later he has
    // handed it on.
    expect(leaderOf()).toBe(loner.name);
    pass(DAY);
    lookIn(bert);
    expect(leaderOf()).toBe('bert');
    expect(bert.ask(ClanCmd.REQ_EXIT)).toEqual(['6.1:113']);
  });

  test('after three weeks another player follows, and without one a resident, who lets people in', () => {
    const carl = new BarePlayer(anna.player.game, 'carl');
    setLevel(carl.player, 60);
    // Carl's later applications must wait, or he would walk in without any leader's help.
    anna.ask(ClanCmd.REQ_AUTOSET, { _AutoType: 1, level: 1, combat: 0 });
    anna.leave();
    // Twenty days of absence leave anna in the lead, and the twenty-first brings bert.
    pass(20 * DAY);
    lookIn(bert);
    expect(leaderOf()).toBe('anna');
    pass(DAY);
    lookIn(bert);
    expect(leaderOf()).toBe('bert');

    // A resident is needed in the guild before bert goes, since carl is still outside and couldn't
    // follow him.
    admit(findGuild(anna.player.zone, clanID)!, anna.player.zone.residents.find((one) => !guildOf(one))!);
    bert.leave();
    carl.ask(ClanCmd.REQ_CLAN_ADD, { clanID });
    // Bert has been away for only seven days, so nobody has answered, and the application comes
    // back by mail.
    pass(7 * DAY);
    lookIn(carl);
    carl.ask(MailCmd.REQ_MAIL_LIST);
    expect(carl.last(MailCmd.RET_MAIL_LIST)!.mails.flatMap((one) => Object.values(one))).toContain('入会申请退回');
    // Seven and fourteen make the twenty-one days after which bert loses the lead. The next
    // application is then accepted within eight days.
    pass(14 * DAY);
    carl.ask(ClanCmd.REQ_CLAN_ADD, { clanID });
    pass(8 * DAY);
    lookIn(carl);
    expect(guildOf(carl.player)?.id).toBe(clanID);
    expect(leaderOf()).not.toBe('bert');

    lookIn(new BarePlayer(anna.player.game, 'anna'));
    pass(DAY);
    lookIn(carl);
    // With players about again the resident gives up the lead. Which of the two gets it is left
    // open.
    expect(['anna', 'carl']).toContain(leaderOf());
  });
});

test('the shares of a packet add up to it, and who comes too late loses nothing', () => {
  const { game } = anna.player;
  // Nine guests with anna and bert make eleven, one more than the packet has shares.
  const others = Array.from({ length: 9 }, (_, i) => new BarePlayer(game, `guest${i}`));
  for (const one of others) {
    setLevel(one.player, 60);
    one.ask(ClanCmd.REQ_CLAN_ADD, { clanID });
  }
  sellerOf(anna.player, 1501)!.deliver(anna.player, 1501, 1);
  const shares = [anna, bert, ...others].map((one) => {
    // Taken after the delivery, so what anna got with it doesn't count as her share.
    const before = countOf(one.player, Coin.YB);
    one.ask(ClanRBCmd.REQ_GET, { i64onlyid: 1 });
    return countOf(one.player, Coin.YB) - before;
  });
  // The whole of 120 is gone after ten shares of at least 4. The eleventh player gets 0 coins and
  // the code for an empty packet.
  expect(shares.reduce((sum, share) => sum + share)).toBe(120);
  expect(Math.min(...shares.slice(0, 10))).toBeGreaterThanOrEqual(4);
  expect([shares[10], others.at(-1)!.last(ClanRBCmd.RET_GET)!.errcode]).toEqual([0, GrabCode.EMPTY]);
});

test('of two equal bids the second is refused unpaid, and the first wins at the close', () => {
  const { zone } = anna.player;
  // Moves exactly to the opening of the guild auction, so the clock must still stand before it.
  pass(windowOf(zone, FunID.MARKET_CLAN).start - anna.player.now);
  anna.ask(MarketCmd.REQ_OPENORCLOSE, { pageInfo: [{ pageType: 0, openOrClose: true }] });
  // Both bids use the price that anna saw. Hers makes it outdated, so bert's identical one must
  // fail without taking a coin.
  const { itemOnlyID, price } = anna.last(MarketCmd.RET_MARKET_INFO)!.clanSaleItem[0]!.saleItem[0]!;
  const paid = [anna, bert].map((one) => {
    const before = countOf(one.player, Coin.YB);
    one.ask(MarketCmd.REQ_MARKET_PRICE, { clanID, itemOnlyID, newPrice: price, status: MarketStatus.OPENIN_CLAN });
    return [before - countOf(one.player, Coin.YB), one.last(MarketCmd.RET_MARKET_RET)!.ret];
  });
  expect(paid).toEqual([
    [price, OfferCode.ACCEPTED],
    [0, OfferCode.OUTDATED],
  ]);
  // Long enough for the auction to close. Exactly one mail of success shows that the win wasn't
  // reported twice.
  pass(2 * DAY);
  anna.ask(MailCmd.REQ_MAIL_LIST);
  expect(
    anna.last(MailCmd.RET_MAIL_LIST)!.mails.filter((mail) => Object.values(mail).includes('竞拍成功')),
  ).toHaveLength(1);
});

test('a boss pays once, however many guilds somebody founds', () => {
  const { player } = anna;
  const prizeIn = (name: string) => {
    anna.ask(ClanCmd.REQ_DISPOSE);
    pass(2 * DAY);
    anna.ask(ClanCmd.REQ_CLAN_CREATE, { ...founding, szClanName: name });
    anna.ask(ClanBossCmd.REQ_DMG_RANK, { bossId: 86001 });
    const siege = guildOf(player)!.state('clanBoss', () => ({ life: 0, hurts: {} }));
    // One point of life and a best fight of 1 let a single sweep kill: the sweep repeats the best
    // damage, 1 is dealt, and the life reaches 0.
    Object.assign(siege, { life: 1, hurts: { 1: [{ id: player.id, damage: 1, best: 1 }] } });
    anna.ask(ClanBossCmd.REQ_CHLG, { battle: false });
    anna.ask(MailCmd.REQ_MAIL_LIST);
    const mails = anna.last(MailCmd.RET_MAIL_LIST)!.mails.filter(({ szTitle }) => szTitle === '公会首领已击败');
    return mails.map(({ stItems }) => stItems.length > 0);
  };
  expect(prizeIn('三盏灯')).toEqual([true]);
  // The mail from the first guild is still in the list, so two are found, one with goods and one
  // without. Sorting makes the order in the mailbox irrelevant. Both kills must lie in the same
  // month, as the record of payment is monthly.
  expect(prizeIn('四盏灯').sort()).toEqual([false, true]);
});

test('who dissolves his guild during its auction leaves the shares as they are', () => {
  const { zone } = anna.player;
  const guild = findGuild(zone, clanID)!;
  for (const loner of zone.residents.filter((one) => !guildOf(one)).slice(0, 12)) admit(guild, loner);
  anna.ask(ClanLeaderCmd.REQ_OPERATE, { operate: Operate.FIGHT });
  pass(windowOf(zone, FunID.MARKET_CLAN).start + 60 - anna.player.now);
  anna.ask(MarketCmd.REQ_OPENORCLOSE, { pageInfo: [{ pageType: 0, openOrClose: true }] });
  anna.ask(ClanCmd.REQ_DISPOSE);
  // The guild can't be found any more, so the sale is looked up among the game's sales by the
  // number kept from the start.
  const sale = salesOf(zone.game).sales.find((one) => one.guild === clanID)!;
  expect(sale.others).toBeGreaterThan(3);
});

test('who changes his guild during the day shares in the takings of one', () => {
  const { zone, now } = anna.player;
  // The opening of tomorrow's window lies ahead at whatever hour the game starts, so the skip is
  // never negative.
  pass(windowOf(zone, FunID.CLAN_LEADER).start + DAY - now);
  bert.ask(ClanLeaderCmd.REQ_OPERATE, { operate: Operate.FIGHT });
  bert.ask(ClanCmd.REQ_EXIT);
  bert.ask(ClanCmd.REQ_CLAN_CREATE, { ...founding, szClanName: '一盏灯' });
  bert.ask(ClanLeaderCmd.REQ_OPERATE, { operate: Operate.FIGHT });
  const sharing = salesOf(zone.game).sales.filter(({ shareholders }) => shareholders.includes(bert.player.id));
  // Bert fought for two guilds, but his damage moved along with him as one entry. He must
  // therefore appear in the sale of his new guild alone, not in that of anna's.
  expect(sharing.map(({ guild }) => guild)).toEqual([guildOf(bert.player)!.id]);
});

test('a beginner, too, takes more from the chieftain than a scratch, and keeps his place without his guild', () => {
  const { id, zone, now } = anna.player;
  pass(windowOf(zone, FunID.CLAN_LEADER).start + DAY - now);
  anna.ask(ClanLeaderCmd.REQ_OPERATE, { operate: Operate.FIGHT });
  // Read before the guild is dissolved, from the news that follows the settled fight.
  expect(anna.last(ClanLeaderCmd.MSG_INFO)!.totalDamage).toBeGreaterThan(teamOf(anna.player).power);
  anna.ask(ClanCmd.REQ_DISPOSE);
  // The players' list is drawn from the stored efforts, which outlive the guild.
  expect(rankingOf(zone, RankID.CLAN_LEADER_PLAYER).map(({ person }) => person?.id)).toContain(id);
});

test('PvP skills tell in a duel, and nowhere else', () => {
  const { player } = anna;
  give(player, [
    [Coin.CLAN_CONTRI, 1_000_000],
    [Coin.GOLD, 100_000_000],
  ]);
  // The ordinary skills are raised before the first measurement, so that only the PvP skills lie
  // between the two.
  for (let step = 0; step < 30; step++) for (const jobtype of JOBS) anna.ask(ClanSkillCmd.REQ_OPERATE, { jobtype });
  const duel = instances.all.find(({ isPVP }) => isPVP)!.id;
  // A fresh chance with the same seed repeats the same draws, so a difference in damage can only
  // come from the team, which is built anew in each call. The pool of 1e9 is there so that the
  // opponent's life doesn't cap the damage.
  const damageIn = (ins: number) =>
    compose({ ins, left: teamSide(teamOf(player)), right: pooled(bossSide(86001), 1e9), rounds: 1 }, new Chance(1))
      .outcome.damage;
  const [inDuel, againstBoss] = [damageIn(duel), damageIn(2008)];
  for (const jobtype of JOBS)
    expect(anna.ask(ClanSkillCmd.REQ_OPERATE, { clanskilltype: 1, jobtype, skillid: 2 })).toContain('6.1:83');
  expect(damageIn(duel)).toBeGreaterThan(inDuel);
  // Equality has to be exact here: any leak of a PvP skill into the boss fight would change the
  // number.
  expect(damageIn(2008)).toBe(againstBoss);
  expect(anna.ask(ClanSkillCmd.REQ_OPERATE, { clanskilltype: 1, jobtype: 0, skillid: 5 })).toEqual(['6.1:77']);
});

test('a resident is as strong as his guild makes him from the moment he joins until he leaves', () => {
  const { zone } = anna.player;
  const guild = findGuild(zone, clanID)!;
  const loner = zone.residents.find((one) => !guildOf(one))!;
  const alone = powerOf(loner);
  admit(guild, loner);
  // No time passes between the steps, so a power that was remembered from before he joined would
  // show at once.
  expect(powerOf(loner)).toBeGreaterThan(alone);
  dismiss(guild, loner);
  // Exactly the old value, so nothing of the guild's bonus stays behind.
  expect(powerOf(loner)).toBe(alone);
});

test('contribution that a reset gives back is not contributed again', () => {
  const { player } = anna;
  give(player, [
    [Coin.CLAN_CONTRI, 1000],
    [Coin.GOLD, 1_000_000],
  ]);
  const contributed = () => {
    anna.ask(ClanCmd.REQ_CLAN_ALL_MASS);
    return anna.last(ClanCmd.RET_CLAN_ALL_MASS)!.msg.find(({ onlyId }) => onlyId === player.id)!.conValTotal;
  };
  // Measured after the gift of 1000, so only the spending and the reset can change the total.
  const before = contributed();
  anna.ask(ClanSkillCmd.REQ_OPERATE, { jobtype: 0 });
  const held = countOf(player, Coin.CLAN_CONTRI);
  anna.ask(ClanSkillCmd.REQ_OPERATE, { jobtype: 0, opttype: 1 });
  // Shows that the reset did give coins back; without this the next check would pass even if
  // nothing had happened.
  expect(countOf(player, Coin.CLAN_CONTRI)).toBeGreaterThan(held);
  expect(contributed()).toBe(before);
});

// Four equal parts of 900 would be 225, so the dividend is less than an even split. Ten times the
// bids of the second row still give 2000, which shows a ceiling, and no participants give 0
// instead of a division by zero.
test.each([
  [900, 4, 200],
  [9900, 4, 2000],
  [99_900, 4, 2000],
  [900, 0, 0],
])('bids of %i among %i make a dividend of %i', (bids, participants, dividend) => {
  expect(dividendOf(bids, participants, parameter)).toBe(dividend);
});
