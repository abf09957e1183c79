/*
 * Tests the guild war mainly through the requests that a client sends, and reads the replies that
 * the bare players have heard. The server tests start from fresh guilds made by `guilds`, put
 * cities or supplies straight into the war's state where a case needs them, and move the clock
 * with `pass`. As the clock runs on within a test, the order of the steps matters: a request
 * refused at ten may be granted at noon, and the other way round.
 */
import { expect, test } from 'vitest';
import { progressOf } from '#features/clan/battle/clan/upkeepRules';
import { CBOptType, ClanBattleCmd, WarCode } from '#features/clan/battle/cmd/ClanBattleCmd';
import { ClanCmd, Post } from '#features/clan/ClanCmd';
import type { Answers, Partly, pbClanWarQuery } from '#game/kyr/netconnection/command';
import type { BarePlayer } from '../../../../../tests/harness/bare.ts';
import { twoGuilds } from '../../../../../tests/harness/guilds.ts';
import { heroesOf, takeHeroes } from '../../card/index.ts';
import { lineUpOf } from '../../format/index.ts';
import { DAY, HOUR, MINUTE } from '../../kit/index.ts';
import { countryHuntBonus } from './country.ts';
import { warOf } from './index.ts';
import { teamOfTroop } from './troops.ts';

const [VILLAGE, CAPITAL] = [1, 29];
/**
 * A refused request yields this one string and nothing else, so refusals are compared with
 * `toEqual`. A granted one yields `cmd:0` among other entries and is checked with `toContain`.
 */
const refusal = (code: number, cmd: string = ClanBattleCmd.REQ_CLAN_WAN_OPT) => [`${cmd}:${code}`];
/**
 * Takes the newest reply, because a command such as `RET_TRANSPORT_TASKS` is heard repeatedly in
 * one test. Reading `body` throws if the command was never heard.
 */
const last = <Cmd extends keyof Answers>({ heard }: BarePlayer, cmd: Cmd) =>
  heard.findLast((one) => one.cmd === cmd)!.body as Answers[Cmd];
const order = (who: BarePlayer, etype: number, query: Partly<pbClanWarQuery> = {}) =>
  who.ask(ClanBattleCmd.REQ_CLAN_WAN_OPT, { etype, ...query });

/**
 * Turns the player's line-up 0 into the formation message that requests carry, so the card ids are
 * those of heroes he has.
 */
function teamOf({ player }: BarePlayer) {
  const { places, tactic } = lineUpOf(player, 0);
  return {
    zhenfatype: tactic,
    setinfos: places.map(({ id, cell }) => ({ playeronlyid: player.id, cardonlyid: id, cardpos: cell })),
  };
}

/** Anna leads a guild with Bert in it, Cora another one. It is ten in the morning, a day later. */
function guilds() {
  const { anna, bert, cora, ours: guild, pass } = twoGuilds();
  pass(DAY);
  const war = () => warOf(anna.player.zone);
  // Gives the city to the guild without a fight. Guards, country, contest and bid are cleared too,
  // since the day that has passed may have left some behind.
  const hold = (id: number) =>
    Object.assign(war().city(id)!, {
      owner: guild,
      guards: [],
      country: undefined,
      contest: undefined,
      bid: undefined,
    });
  return { anna, bert, cora, guild, war, hold, pass };
}

// Three marks cut the bar into thirds, and it fills evenly between two marks. 50 is half of the
// way to 100, so half of a third, 1/6. 500 is half-way from 300 to 700, so 2/3 + 1/6 = 5/6. A
// first mark of 0 is reached with nothing in stock, hence 1/3.
test.each([
  [0, [0, 200, 600], 1 / 3],
  [50, [100, 300, 700], 1 / 6],
  [500, [100, 300, 700], 5 / 6],
  [700, [100, 300, 700], 1],
])('%i supplies fill the bar with the marks %j to %f', (supplies, marks, filled) => {
  expect(progressOf(supplies, marks)).toBeCloseTo(filled);
});

test('the stock decides the buffs, and midnight takes the upkeep of it', () => {
  const { guild, war, hold, pass } = guilds();
  hold(VILLAGE);
  // The samples sit at the steps where the buffs change, with 10 being the village's upkeep. The
  // last one leaves 210 in stock, from which midnight takes its share below.
  const buffsWith = (supplies: number) => {
    war().campOf(guild).supplies = supplies;
    return war().buffsOf(guild);
  };
  expect([4, 5, 10, 210].map(buffsWith)).toEqual([[780313], [780312], [780311], [780311, 780314]]);
  hold(CAPITAL);
  // From ten in the morning this leads to 23:59, and the two minutes further down step over
  // midnight.
  pass(13 * HOUR + 59 * MINUTE);
  // Worked out just before midnight, because a city may have been lost during the day. With both
  // still held it is 10 + 60 = 70, which leaves 140 of the 210.
  const due = Number(war().city(VILLAGE)!.owner === guild) * 10 + Number(war().city(CAPITAL)!.owner === guild) * 60;
  pass(2 * MINUTE);
  expect(due).toBeGreaterThan(0);
  expect(war().campOf(guild).supplies).toBe(210 - due);
});

test('an officer founds one country, and its leader grants its seats', () => {
  const { anna, bert, cora, hold } = guilds();
  const found = (who: BarePlayer, cityId: number, cityName = '灯国') =>
    order(who, CBOptType.ET_BUILD, { countryinfo: { cityId, cityName } });
  const grant = (who: BarePlayer, title: number, to: BarePlayer) =>
    order(who, CBOptType.ET_FENGHAO, { parm1: title, parm2: to.player.id });
  hold(VILLAGE);
  hold(CAPITAL);
  // One condition fails at a time: the person, the city's rank, its owner, and at last the name
  // alone.
  expect([found(bert, CAPITAL), found(anna, VILLAGE), found(cora, CAPITAL), found(anna, CAPITAL, '{br}')]).toEqual(
    [WarCode.POWER, WarCode.TAR_CITY_ERR, WarCode.TAR_CITY_ERR, 20].map((code) => refusal(code)),
  );
  expect(found(anna, CAPITAL)).toContain(`${ClanBattleCmd.REQ_CLAN_WAN_OPT}:0`);
  expect([found(anna, CAPITAL, '又一国'), grant(bert, 2, bert), grant(anna, 1, bert), grant(anna, 2, cora)]).toEqual(
    [WarCode.REPEAT_QUERY, WarCode.POWER, WarCode.ERR_DATA, WarCode.TAR_NOT_MEMBER].map((code) => refusal(code)),
  );
  order(bert, CBOptType.ET_UI);
  // Read before and after the grant: the seat lifts bert from 300 to 1000, while cora, outside the
  // guild, stays at 0.
  const bonuses = () => [anna, bert, cora].map(({ player }) => countryHuntBonus(player, 1));
  expect(bonuses()).toEqual([1500, 300, 0]);
  grant(anna, 2, bert);
  expect(bonuses()).toEqual([1500, 1000, 0]);
});

test('only officers field an entrusted hero, who then stays, also when another leads the guild or he is used up', () => {
  const { anna, bert, war, hold, pass } = guilds();
  // Sends just the first hero of the owner's team, the same one that `entrust` hands over.
  const guard = (who: BarePlayer, owner: BarePlayer) => {
    const team = teamOf(owner);
    return who.ask(ClanBattleCmd.REQ_GUARD_FORAMTION, {
      cityId: VILLAGE,
      isEmeny: true,
      emenyTeams: { ...team, setinfos: team.setinfos.slice(0, 1) },
    });
  };
  const entrust = (who: BarePlayer) =>
    order(who, CBOptType.ET_DISPATCH, { parm3: [teamOf(who).setinfos[0]!.cardonlyid] });
  hold(VILLAGE);
  expect(guard(anna, bert)).toEqual(refusal(WarCode.CARD, ClanBattleCmd.REQ_GUARD_FORAMTION));
  entrust(anna);
  entrust(bert);
  // Anna's hero is entrusted by now, so what fails here is bert's rank, although the code is the
  // same as for a hero who is not entrusted.
  expect(guard(bert, anna)).toEqual(refusal(WarCode.CARD, ClanBattleCmd.REQ_GUARD_FORAMTION));
  expect(guard(anna, bert)).toContain(`${ClanBattleCmd.REQ_GUARD_FORAMTION}:0`);
  expect(order(bert, CBOptType.ET_DISPATCH)).toEqual(refusal(WarCode.LOCKED));
  pass(2 * HOUR);
  // It is noon now. Anna's hero guards nothing, so the hour refuses her and not a lock.
  expect(order(anna, CBOptType.ET_DISPATCH)).toEqual(refusal(WarCode.ERR_SEC));

  anna.ask(ClanCmd.REQ_ACCESS_DEF, { onlyId: bert.player.id, btClanPower: Post.MASTER });
  const [guards] = war().city(VILLAGE)!.guards;
  takeHeroes(bert.player, heroesOf(bert.player));
  // Bert has become the leader and has lost his heroes, and yet the troop that anna posted still
  // puts up its one member.
  expect(teamOfTroop(war(), guards!).members).toHaveLength(1);
});

test('a convoy locks its escort, can be raided by other guilds alone, and brings as much unwatched as watched', () => {
  // The same afternoon is played twice in separate games, once with frequent requests and once
  // without, and the supplies earned are compared at the end.
  const [watched, unwatched] = [true, false].map((watches) => {
    const { anna, bert, cora, guild, war, pass } = guilds();
    anna.ask(ClanBattleCmd.REQ_TRANSPORT, { qtype: 1 });
    const [first, second] = last(anna, ClanBattleCmd.RET_TRANSPORT_TASKS).tasks.map(({ tmpIndex }) => ({
      taskIndex: tmpIndex,
      _formation: teamOf(anna),
    }));
    expect(anna.ask(ClanBattleCmd.REQ_STATR_TRANSPORT_TASK, first)).toEqual(
      refusal(WarCode.ERR_SEC, ClanBattleCmd.REQ_STATR_TRANSPORT_TASK),
    );
    pass(2 * HOUR);
    expect(anna.ask(ClanBattleCmd.REQ_STATR_TRANSPORT_TASK, first)).toContain(
      `${ClanBattleCmd.REQ_STATR_TRANSPORT_TASK}:0`,
    );
    // Both convoys name the same heroes, who are already on the road with the first.
    expect(anna.ask(ClanBattleCmd.REQ_STATR_TRANSPORT_TASK, second)).toEqual(
      refusal(WarCode.LOCKED, ClanBattleCmd.REQ_STATR_TRANSPORT_TASK),
    );
    const raid = (who: BarePlayer) => who.ask(ClanBattleCmd.REQ_PLUNDER_TASK, { ...first, _formation: teamOf(who) });
    expect(raid(bert)).toEqual(refusal(WarCode.ERR_CLAN, ClanBattleCmd.REQ_PLUNDER_TASK));
    expect(raid(cora)).toContain(ClanBattleCmd.RET_PLUNDER_RESULT);
    // Twelve quarters of an hour are three hours, long enough for the convoy to arrive.
    for (let quarter = 0; quarter < 12; quarter++) {
      pass(15 * MINUTE);
      if (watches) anna.ask(ClanBattleCmd.REQ_TRANSPORT, { qtype: 1 });
    }
    expect(raid(cora)).toEqual(refusal(WarCode.TRANS_END, ClanBattleCmd.REQ_PLUNDER_TASK));
    anna.ask(ClanBattleCmd.REQ_TRANSPORT, { qtype: 1 });
    anna.ask(ClanBattleCmd.REQ_TRANSPORT, { qtype: 5, parm2: 1 });
    const { level, prizeForClan } = last(anna, ClanBattleCmd.RET_TRANSPORT_TASKS).tasks[0]!;
    expect(level).toHaveLength(3);
    expect(last(anna, ClanBattleCmd.RET_PLUNDER_RECORDS).records[0]!.briefing!.leftPlayer!.name).toBe('cora');
    // The guild started without supplies, so its stock has to equal the cargo shown, with the
    // raiders' loot already taken off.
    expect(war().campOf(guild).supplies).toBe(prizeForClan[0]!.val);
    return prizeForClan[0]!.val;
  });
  expect(watched).toBeGreaterThan(0);
  expect(unwatched).toBe(watched);
});
