/*
 * Plays the war from outside: bare players send orders to a server whose clock is moved by hand,
 * and the tests check the result codes, the last messages and the war's state. Most tests start
 * from rivals, which sets up two guilds and silences the residents' bids. After that each step
 * builds on the hour and the state that the steps before it left, so neither the orders nor the
 * passes of time can be moved about.
 */
import { expect, test } from 'vitest';
import { CBOptType, ClanBattleCmd, WarCode } from '#features/clan/battle/cmd/ClanBattleCmd';
import { ClanCmd } from '#features/clan/ClanCmd';
import { MailCmd } from '#features/mail/MailCmd';
import type { Partly, pbClanWarQuery } from '#game/kyr/netconnection/command';
import { BarePlayer, bareServer } from '../../../../../tests/harness/bare.ts';
import { twoGuilds } from '../../../../../tests/harness/guilds.ts';
import { lineUpOf } from '../../format/index.ts';
import { DAY, HOUR, MINUTE } from '../../kit/index.ts';
import { setLevel } from '../../role.ts';
import { briefingsOf, reportOf } from '../../video/records.ts';
import { guildsOf } from '../guilds.ts';
import { admit } from '../membership.ts';
import { cityRows, ROBOTS, seasonEndAt, warOf } from './index.ts';
import { SEASON } from './War.ts';

const { ET_UI, ET_BAG, ET_BIDDING, ET_CONTRACT, ET_ATTACK_TIME, ET_RATTACK, ET_MARK } = CBOptType;

/** The code of the result. */
const codeOf = (answers: string[]) => Number(answers.find((one) => one.includes(':'))?.split(':')[1]);
/**
 * The code is what follows the colon in the first answer that has one. If none has, the result is
 * NaN, which equals no code, so the test fails.
 */
const order = (who: BarePlayer, etype: number, parm1 = 0, more: Partly<pbClanWarQuery> = {}) =>
  codeOf(who.ask(ClanBattleCmd.REQ_CLAN_WAN_OPT, { etype, parm1, ...more }));

/**
 * It is the same line-up each time, so a second call can tell whether the heroes are still out.
 */
function send(who: BarePlayer, cityId: number, isEmeny = false) {
  const { places, tactic } = lineUpOf(who.player, 0);
  const setinfos = places.map(({ id, cell }) => ({ cardonlyid: id, cardpos: cell }));
  return codeOf(
    who.ask(ClanBattleCmd.REQ_GUARD_FORAMTION, { cityId, isEmeny, emenyTeams: { zhenfatype: tactic, setinfos } }),
  );
}

function mailOf(who: BarePlayer): string[] {
  // Asking for the war first lets it catch up with the clock, so that what it posts on the way is
  // in the list asked for next.
  who.ask(ClanBattleCmd.REQ_CLAN_WAN_OPT, { etype: ET_UI });
  who.ask(MailCmd.REQ_MAIL_LIST);
  return who.last(MailCmd.RET_MAIL_LIST)!.mails.map((mail) => mail.szTitle);
}

/** Anna leads a guild with Bert in it, Cora another one. A day later, at ten, no resident is going to bid any more. */
function rivals() {
  const guilds = twoGuilds();
  const { anna, ours, theirs, pass } = guilds;
  // Asked before the day passes, as the answer is another one afterwards.
  const tooEarly = order(anna, ET_UI);
  pass(DAY);
  // A function and not a value, so that each use gets the war as it stands after the clock has
  // moved.
  const war = () => warOf(anna.player.zone);
  // Without these entries no resident's bid can change the prices and writs that the tests count
  // on.
  war().state.agenda = war().state.agenda.filter(({ what }) => what !== 'declare');
  const free = war()
    .reachOf(ours)
    .filter(({ owner, bid }) => owner === ROBOTS && !bid)
    .map(({ id }) => id);
  const writs = () => [ours, theirs].map((guild) => war().campOf(guild).writs);
  // The cast checks nothing: the tests rely on at least three such cities being in reach.
  return { ...guilds, tooEarly, war, writs, free: free as [number, number, number] };
}

test('the roads of the map lead both ways', () => {
  const oneWay = cityRows.all.filter(({ id, adjoinCity }) =>
    adjoinCity.some((to) => !cityRows.row(to).adjoinCity.includes(id)),
  );
  expect(oneWay).toEqual([]);
});

test('officers bid on two neighbours a day; who is outbid has his writs back, and the highest bid attacks', () => {
  const { anna, bert, cora, ours, theirs, tooEarly, war, writs, free, pass } = rivals();
  const [first, second, third] = free;
  const [ourWrits, theirWrits] = writs() as [number, number];
  expect(tooEarly).toBe(WarCode.TIME);
  expect(order(bert, ET_BIDDING, first)).toBe(WarCode.POWER);
  expect(order(anna, ET_BIDDING, 29)).toBe(WarCode.TAR_CITY_ERR);
  expect([order(anna, ET_BIDDING, first), order(anna, ET_BIDDING, first)]).toEqual([
    WarCode.DONE,
    WarCode.REPEAT_QUERY,
  ]);
  expect(order(cora, ET_BIDDING, first)).toBe(WarCode.DONE);
  // Anna is back at her full stock, so the whole of her bid was returned, and Cora has paid 30.
  expect(writs()).toEqual([ourWrits, theirWrits - 30]);
  // The message has its cities by id, which start at 1, hence the index one lower.
  expect(anna.last(ClanBattleCmd.RET_MAINUI)!.cities[first - 1]!.biddinglog).toEqual({ key: theirs, val: 30 });

  order(anna, ET_BIDDING, second);
  // what Cora is told is still on its way when she bids what she has seen
  cora.player.line!.probe = () => {};
  order(anna, ET_BIDDING, third);
  // The refusal costs Cora nothing: her writs are still down by just the 30 of her first bid.
  expect([order(cora, ET_BIDDING, third), writs()[1]]).toEqual([WarCode.OUTBID, theirWrits - 30]);
  cora.player.line!.probe = (heard) => heard();
  order(cora, ET_UI);
  // Anna's bids on the second and third city use up the day's two. The one on the first no longer
  // counts, since she was outbid there, or the third would have been refused already.
  expect(order(anna, ET_BIDDING, first)).toBe(WarCode.QUERY_MAX);
  // Allowed in spite of the limit, because the second city is one of the two she has already
  // claimed.
  expect(order(anna, ET_CONTRACT, second)).toBe(WarCode.DONE);
  expect(writs()[0]).toBe(ourWrits - 20 - 60);
  expect(order(cora, ET_BIDDING, second)).toBe(WarCode.TAR_CITY_ERR);
  // One less than the 30 it takes to top a first bid, as on the first city.
  war().campOf(theirs).writs = 29;
  expect(order(cora, ET_BIDDING, third)).toBe(WarCode.CLAN_RES);

  order(anna, ET_MARK, first, { parm2: 3 });
  order(cora, ET_UI);
  expect([
    anna.last(ClanBattleCmd.RET_CLAN_OPT)!.citys[0]!.nMarkId,
    cora.last(ClanBattleCmd.RET_MAINUI)!.cities[first - 1]!.nMarkId,
  ]).toEqual([[{ key: ours, val: 3 }], []]);

  // From ten to noon, when the bids are settled.
  pass(2 * HOUR);
  expect(order(cora, ET_CONTRACT, third)).toBe(WarCode.ERR_SEC);
  expect([first, second, third].map((id) => war().city(id)!.contest?.attacker)).toEqual([theirs, ours, ours]);
});

test('a team locks its heroes, fights at the time that was set, and pays for it in action points until midnight', () => {
  const { anna, cora, war, free, pass } = rivals();
  const [city] = free;
  const duty = () => {
    order(anna, ET_BAG);
    // The first hero of the line-up stands for the whole team, since all of a team are locked and
    // charged together.
    const { lock, resVal } = anna
      .last(ClanBattleCmd.RET_HERO_BAGS)!
      .cards.find(({ info }) => info!.cardonlyid === lineUpOf(anna.player, 0).places[0]!.id)!;
    return [lock, resVal];
  };
  order(anna, ET_CONTRACT, city);
  // Cora's guild is neither attacker nor owner there, and Anna's can't send a team to the other
  // side.
  expect([send(cora, city), send(anna, city, true)]).toEqual([WarCode.TAR_CITY_ERR, WarCode.TAR_CITY_ERR]);
  expect([send(anna, city), send(anna, city)]).toEqual([WarCode.DONE, WarCode.LOCKED]);
  // Minute 60 is out of range; the next order sets the attack for 20:30.
  expect(order(anna, ET_ATTACK_TIME, city, { parm2: 20, parm4: 60 })).toBe(WarCode.ERR_DATA);
  expect(order(anna, ET_ATTACK_TIME, city, { parm2: 20, parm4: 30 })).toBe(WarCode.DONE);
  // From 10:00 to 20:29, one minute before the attack: the heroes are locked but have spent
  // nothing.
  pass(10 * HOUR + 29 * MINUTE);
  expect(duty()).toEqual([true, 0]);
  // her first heroes are no match for a garrison
  pass(MINUTE);
  expect(duty()).toEqual([false, 3]);
  // The attack has begun, so each team fights at once and is free again, or the second would be
  // LOCKED. At three points a fight the heroes go from 3 to 6, 9 and 12, and then have none left
  // for the fourth.
  expect([1, 2, 3, 4].map(() => send(anna, city))).toEqual([
    WarCode.DONE,
    WarCode.DONE,
    WarCode.DONE,
    WarCode.RES_POOL,
  ]);
  // This goes past midnight, which gives the points back.
  pass(4 * HOUR);
  expect([duty(), war().city(city)!.owner]).toEqual([[false, 0], ROBOTS]);
});

test('a city falls with its country at the truce, and its loser may strike back once', () => {
  const { anna, bert, cora, ours, theirs, war, free, pass } = rivals();
  const [city] = free;
  const [home] = cityRows.row(city).adjoinCity;
  // With no guards, Bert's single team is enough to take the city. The neighbour stays with Cora's
  // guild.
  for (const id of [city, home!]) Object.assign(war().city(id)!, { owner: theirs, guards: [], bid: undefined });
  war().found(war().city(city)!, 1, '一盏国');
  order(anna, ET_CONTRACT, city);
  send(bert, city);
  // At 21:59 the city still belongs to its owner, though nobody defends it: it changes hands at
  // the truce, a minute later.
  pass(12 * HOUR - MINUTE);
  expect(war().city(city)!.owner).toBe(theirs);
  pass(MINUTE);
  expect([war().city(city)!.owner, war().capitalOf(theirs)]).toEqual([ours, undefined]);

  // Cora can't send a team before she has declared that she strikes back, and Anna can't strike
  // back at a city that is now her own.
  expect([send(cora, city), order(anna, ET_RATTACK, city)]).toEqual([WarCode.ERR_SEC, WarCode.TAR_CITY_ERR]);
  expect([order(cora, ET_RATTACK, city), order(cora, ET_RATTACK, city)]).toEqual([WarCode.DONE, WarCode.REPEAT_QUERY]);
  send(cora, city);
  // Bert's team held the city, and it goes when he leaves the guild. Cora's team then meets nobody
  // and wins the city back.
  bert.ask(ClanCmd.REQ_EXIT);
  expect(war().city(city)!.guards).toEqual([]);
  pass(30 * MINUTE);
  expect([war().city(city)!.owner, war().city(city)!.contest]).toEqual([theirs, undefined]);
});

test('cities pay each midnight, also when the first request after it is refused; a season pays and begins anew', () => {
  const { anna, ours, war, free, pass } = rivals();
  order(anna, ET_UI);
  Object.assign(war().city(free[0])!, { owner: ours, guards: [] });
  // The season is made to end at the coming midnight, so the city's daily pay and the season's
  // prizes fall together.
  war().state.end = anna.player.zone.startOf(war().day + 1);
  war().state.kills[anna.player.id] = 3;
  // From ten to one in the morning, when bids are refused. The refused order must still have
  // brought the war past midnight.
  pass(15 * HOUR);
  expect(order(anna, ET_BIDDING, free[1])).toBe(WarCode.ERR_SEC);
  expect(
    mailOf(anna)
      .filter((title) => /城池|公会战/.test(title))
      .sort(),
  ).toEqual(['公会战任务奖励补发', '公会战击杀排行奖励', '公会战积分排行奖励', '城池每日奖励']);
  expect([war().citiesOf(ours), war().campOf(ours).points]).toEqual([[], 0]);
});

test('who took part is paid for a season that went by while he was away', () => {
  const game = bareServer();
  const anna = new BarePlayer(game, 'anna', 1);
  const { zone } = anna.player;
  setLevel(anna.player, 70);
  admit(guildsOf(zone)[0]!, anna.player);
  game.clock.skip(DAY);
  order(anna, ET_UI);
  // the season that she has seen takes only time
  warOf(zone).state.agenda = [];
  // The clock lands on the end of the season after the current one, in a single leap.
  game.clock.skip(seasonEndAt(zone, game.clock.seconds) + SEASON - game.clock.seconds);
  expect(mailOf(anna).filter((title) => title === '公会战积分排行奖励')).toHaveLength(1);
});

test('days that are skipped go as they would have gone if somebody had watched, and their fights replay so', () => {
  // The war is looked at once per step: 48 times with HOUR, and once with 2 * DAY, before
  // everything is made up for in the last call.
  const after = (step: number) => {
    const game = bareServer();
    const zone = game.zone(24);
    for (let passed = 0; passed < 2 * DAY; passed += step) {
      warOf(zone);
      game.clock.skip(step);
    }
    const { cities, camps, kills, events, records } = warOf(zone).state;
    const fights = briefingsOf(
      zone,
      records.flatMap((record) => record.fights),
    );
    // Each report is seen from the left side, so its win is the opposite of winside.
    for (const { fightindex, winside } of fights.slice(0, 5)) expect(reportOf(zone, fightindex)!.win).toBe(!winside);
    return { cities, camps, kills, events, fights };
  };
  const lived = after(HOUR);
  // Makes sure that enough has happened: two wars in which no city fell would be equal as well.
  expect(Object.values(lived.cities).filter(({ owner }) => owner !== ROBOTS).length).toBeGreaterThan(2);
  expect(after(2 * DAY)).toEqual(lived);
});
