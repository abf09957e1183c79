import { beforeEach, expect, test } from 'vitest';
import { GrabCode } from '#features/clan/redBag/ClanRBCmd';
import { JOBS } from '#features/clan/skill/skillRules';
import { MarketStatus, OfferCode } from '#features/market/MarketCmd';
import { dividendOf } from '#features/market/marketRules';
import { BarePlayer, bareServer } from '../../../../tests/harness/bare.ts';
import { instances } from '../combat/compose.ts';
import { compose, pooled, teamSide } from '../combat/index.ts';
import { teamOf } from '../format/index.ts';
import { Chance, Coin, countOf, DAY, FunID, give, parameter } from '../kit/index.ts';
import { sellerOf } from '../recharge/selling.ts';
import { setLevel } from '../role.ts';
import { bossSide } from './boss.ts';
import { windowOf } from './chieftain.ts';
import { findGuild, guildOf } from './guilds.ts';

let anna: BarePlayer;
let bert: BarePlayer;
let clanID: number;

const pass = (seconds: number) => anna.player.game.clock.skip(seconds);
const founding = { szClanName: '两盏灯', szNotice: '灯', levLimit: 1 };

beforeEach(() => {
  const game = bareServer();
  [anna, bert] = [new BarePlayer(game, 'anna'), new BarePlayer(game, 'bert')];
  for (const { player } of [anna, bert]) {
    setLevel(player, 60);
    give(player, [Coin.YB, 5000]);
  }
  anna.ask('6.2', founding);
  clanID = guildOf(anna.player)!.id;
  bert.ask('6.6', { clanID });
});

test('the world checks posts and names again', () => {
  const onlyId = anna.player.id;
  expect([
    bert.ask('6.13', { szNotice: '我的' }),
    bert.ask('6.16', { onlyId, btClanPower: 0 }),
    bert.ask('6.18', { onlyId }),
    bert.ask('6.9', { onlyid: onlyId }),
    bert.ask('6.53'),
    bert.ask('6.2', founding),
    anna.ask('6.16', { onlyId, btClanPower: 0 }),
    anna.ask('6.42', { nIndex: 3 }),
  ]).toEqual([22, 43, 41, 33, 48, 2, 44, 25].map((code) => [`6.1:${code}`]));
  bert.ask('6.19');
  expect(bert.ask('6.2', founding)).toEqual(['6.1:17']);
});

test('an application can be taken back until somebody has answered it', () => {
  const carl = new BarePlayer(anna.player.game, 'carl');
  setLevel(carl.player, 60);
  anna.ask('6.51', { _AutoType: 1, level: 1, combat: 0 });
  expect(carl.ask('6.30', { clanID })).toContain('6.1:68');
  carl.ask('6.6', { clanID });
  expect(carl.ask('6.30', { clanID })).toEqual(['6.35', '6.1:69']);
  expect(anna.ask('6.9', { onlyid: carl.player.id })).toEqual(['6.1:36']);
});

test('only the first leaving is free of the wait, and dissolving frees all', () => {
  bert.ask('6.19');
  bert.ask('6.6', { clanID });
  bert.ask('6.19');
  expect(bert.ask('6.6', { clanID })).toEqual(['6.1:108']);
  pass(DAY);
  bert.ask('6.6', { clanID });
  expect(guildOf(bert.player)?.id).toBe(clanID);
  anna.ask('6.53');
  expect([guildOf(anna.player), guildOf(bert.player), findGuild(anna.player.zone, clanID)]).toEqual([
    undefined,
    undefined,
    undefined,
  ]);
});

test('the shares of a packet add up to it, and who comes too late loses nothing', () => {
  const { game } = anna.player;
  const others = Array.from({ length: 9 }, (_, i) => new BarePlayer(game, `guest${i}`));
  for (const one of others) {
    setLevel(one.player, 60);
    one.ask('6.6', { clanID });
  }
  sellerOf(anna.player, 1501)!.deliver(anna.player, 1501, 1);
  const shares = [anna, bert, ...others].map((one) => {
    const before = countOf(one.player, Coin.YB);
    one.ask('6.118', { i64onlyid: 1 });
    return countOf(one.player, Coin.YB) - before;
  });
  expect(shares.reduce((sum, share) => sum + share)).toBe(120);
  expect(Math.min(...shares.slice(0, 10))).toBeGreaterThanOrEqual(4);
  expect([shares[10], others.at(-1)!.last('6.119')!.errcode]).toEqual([0, GrabCode.EMPTY]);
});

test('of two equal bids the second is refused unpaid, and the first wins at the close', () => {
  const { zone } = anna.player;
  pass(windowOf(zone, FunID.MARKET_CLAN).start - anna.player.now);
  anna.ask('2.161', { pageInfo: [{ pageType: 0, openOrClose: true }] });
  const { itemOnlyID, price } = anna.last('6.132')!.clanSaleItem[0]!.saleItem[0]!;
  const paid = [anna, bert].map((one) => {
    const before = countOf(one.player, Coin.YB);
    one.ask('6.133', { clanID, itemOnlyID, newPrice: price, status: MarketStatus.OPENIN_CLAN });
    return [before - countOf(one.player, Coin.YB), one.last('6.134')!.ret];
  });
  expect(paid).toEqual([
    [price, OfferCode.ACCEPTED],
    [0, OfferCode.OUTDATED],
  ]);
  pass(2 * DAY);
  anna.ask('8.1');
  expect(anna.last('8.2')!.mails.filter((mail) => Object.values(mail).includes('竞拍成功'))).toHaveLength(1);
});

test('PvP skills tell in a duel, and nowhere else', () => {
  const { player } = anna;
  give(player, [
    [Coin.CLAN_CONTRI, 1_000_000],
    [Coin.GOLD, 100_000_000],
  ]);
  for (let step = 0; step < 30; step++) for (const jobtype of JOBS) anna.ask('6.114', { jobtype });
  const duel = instances.all.find(({ isPVP }) => isPVP)!.id;
  const damageIn = (ins: number) =>
    compose({ ins, left: teamSide(teamOf(player)), right: pooled(bossSide(86001), 1e9), rounds: 1 }, new Chance(1))
      .outcome.damage;
  const [inDuel, againstBoss] = [damageIn(duel), damageIn(2008)];
  for (const jobtype of JOBS) expect(anna.ask('6.114', { clanskilltype: 1, jobtype, skillid: 2 })).toContain('6.1:83');
  expect(damageIn(duel)).toBeGreaterThan(inDuel);
  expect(damageIn(2008)).toBe(againstBoss);
  expect(anna.ask('6.114', { clanskilltype: 1, jobtype: 0, skillid: 5 })).toEqual(['6.1:77']);
});

test.each([
  [900, 4, 200],
  [9900, 4, 2000],
  [99_900, 4, 2000],
  [900, 0, 0],
])('bids of %i among %i make a dividend of %i', (bids, participants, dividend) => {
  expect(dividendOf(bids, participants, parameter)).toBe(dividend);
});
