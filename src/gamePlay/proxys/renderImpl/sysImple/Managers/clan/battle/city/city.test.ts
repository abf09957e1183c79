/*
 * Checks the rules of the war without a server or a window: stages and convoys by the hour, the
 * orders a city offers, the scene it shows, and the sorting of its logs. Times and parameters are
 * fixed here, and the city tables share one set of sample cities and one function that turns a
 * case into an outlook. A new situation is mostly a new row in a table.
 */
import { expect, test } from 'vitest';
import type { stClanWarCity, stClanWarRecordBriefing } from '#game/kyr/netconnection/command';
import { convoyAt, Stage, stageAt } from '../warRules.ts';
import { CityOption, type Outlook, optionsAt } from './cityOptions.ts';
import { CityState, sceneOf, stateOfNeighbour } from './cityStates.ts';
import { byDay, longestOf, mvpOf } from './warLog.ts';

const { TRUCE, DECLARE, PREPARE, COMBAT } = Stage;
const [US, THEM] = [7, 8];
/**
 * Months count from 0, so the default day is 4 June 2025, in local time. The result is in seconds,
 * as the rules expect.
 */
const at = (hour: number, minute = 0, day = 4, month = 5) => new Date(2025, month, day, hour, minute).getTime() / 1000;
/**
 * In the stage tests 10, 12, 20 and 23 are the hours at which the stages change. The convoy opens
 * at 12 and its two spans are in seconds, so they end at 13:00 and 14:00.
 */
const HOURS: Record<number, number> = { 921: 10, 922: 12, 923: 20, 920: 23, 930: 12, 931: 3600, 932: 7200 };
const parameter = (id: number) => HOURS[id]!;

// The last row crosses midnight: from 23:30 to 10:00 the next day is 10.5 hours, or 37,800 s.
test.each([
  [at(9, 59), TRUCE, 60],
  [at(10), DECLARE, 7200],
  [at(19, 30), PREPARE, 1800],
  [at(20), COMBAT, 10_800],
  [at(23, 30), TRUCE, 37_800],
])('the stage at %i is %i, for another %i s', (time, stage, left) => {
  expect(stageAt(time, parameter)).toEqual({ stage, end: time + left });
});

test('the convoy opens anew each day, and can be raided for longer than it can set out', () => {
  const open = [at(11, 59), at(13), at(13, 1), at(14, 1), at(12, 0, 5)].map((time) => convoyAt(time, parameter));
  // The sum is 2 while both are allowed and 1 while one is. At 13:00 sharp it is still 2, so the
  // end of the span belongs to it.
  expect(open.map(({ isTransport, isRaid }) => +isTransport + +isRaid)).toEqual([0, 2, 1, 0, 2]);
});

const side = (clanId: number) => ({ clanId, clanName: '', teamNum: 3, defeatTeamNum: 2 });
const city = (more: Partial<stClanWarCity> = {}) =>
  ({ nMarkId: [], nAttacksec: [], nRattacksec: [], left: null, right: side(THEM), ...more }) as stClanWarCity;
/**
 * A val of 0 stands for a time not yet set, 99 for one that is. Timed has both for the same guild,
 * and the tables expect it to count as set.
 */
const CITIES = {
  quiet: city(),
  bidOn: city({ biddinglog: { key: THEM, val: 20 } }),
  theirs: city({ left: side(THEM) }),
  attacked: city({ left: side(US) }),
  timed: city({
    left: side(US),
    nAttacksec: [
      { key: US, val: 0 },
      { key: US, val: 99 },
    ],
  }),
  lost: city({ left: side(US), nRattacksec: [{ key: US, val: 0 }] }),
  rallying: city({ left: side(US), nRattacksec: [{ key: US, val: 99 }] }),
};
/**
 * A spent viewer is a leader whose guild has no bids left. A member keeps canBid, so that only his
 * rank can deny him an order.
 */
type Case = [Stage, Outlook['relation'], 'leader' | 'member' | 'spent', keyof typeof CITIES];
const outlook = ([stage, relation, who]: Case): Outlook => ({
  stage,
  relation,
  guild: US,
  isLeader: who !== 'member',
  canBid: who !== 'spent',
});

// Lost and rallying differ only in the time of the counter-attack: in the truce a leader is
// offered RATTACK at 0, and ATTACK once it is set.
test.each<[Case, string]>([
  [[TRUCE, 'mine', 'leader', 'quiet'], 'GUARD'],
  [[TRUCE, 'other', 'leader', 'quiet'], ''],
  [[TRUCE, 'adjoining', 'leader', 'lost'], 'MARK RATTACK'],
  [[TRUCE, 'adjoining', 'leader', 'rallying'], 'MARK ATTACK'],
  [[TRUCE, 'adjoining', 'member', 'rallying'], ''],
  [[DECLARE, 'mine', 'leader', 'quiet'], 'GUARD MARK'],
  [[DECLARE, 'adjoining', 'leader', 'bidOn'], 'MARK BID'],
  [[DECLARE, 'adjoining', 'spent', 'quiet'], 'MARK'],
  [[DECLARE, 'adjoining', 'leader', 'theirs'], 'MARK'],
  [[DECLARE, 'adjoining', 'member', 'quiet'], ''],
  [[DECLARE, 'other', 'leader', 'attacked'], 'MARK'],
  [[PREPARE, 'adjoining', 'leader', 'quiet'], 'MARK'],
  [[PREPARE, 'adjoining', 'leader', 'attacked'], 'MARK ATTACK ATTACK_TIME'],
  [[PREPARE, 'adjoining', 'leader', 'timed'], 'MARK ATTACK'],
  [[PREPARE, 'adjoining', 'member', 'attacked'], 'ATTACK'],
  [[COMBAT, 'other', 'leader', 'lost'], 'MARK RATTACK'],
  [[COMBAT, 'adjoining', 'member', 'lost'], ''],
  [[COMBAT, 'other', 'member', 'lost'], 'ATTACK'],
])('the ring of %j also offers "%s"', (situation, orders) => {
  // Splitting an empty string gives one empty name, which the filter removes before the lookup.
  // The order of the names matters, as the arrays are compared in order.
  const names = ['GUARD_DETAIL', 'DETAIL', ...orders.split(' ').filter(Boolean)] as (keyof typeof CityOption)[];
  expect(optionsAt(CITIES[situation[3]], outlook(situation))).toEqual(names.map((name) => CityOption[name]));
});

// After the case come the effects, the attacker's kills and the text beside the time. Each sample
// side has lost 2 teams, yet while war is being declared the kills are expected to be 0. Undefined
// means that there is no attacker or no time to show.
test.each<[Case, number[], number | undefined, number | undefined]>([
  [[DECLARE, 'adjoining', 'leader', 'quiet'], [1084], undefined, undefined],
  [[DECLARE, 'adjoining', 'spent', 'quiet'], [], undefined, undefined],
  [[DECLARE, 'other', 'member', 'bidOn'], [1085], 0, undefined],
  [[DECLARE, 'other', 'member', 'timed'], [1086], 0, 1838],
  [[COMBAT, 'other', 'member', 'timed'], [1086], 2, 1838],
  [[COMBAT, 'other', 'member', 'attacked'], [1088], 2, undefined],
  [[TRUCE, 'other', 'member', 'attacked'], [], 2, undefined],
  [[TRUCE, 'other', 'member', 'rallying'], [1088, 1087], 2, 1837],
])('a city of %j plays %j', (situation, played, kills, text) => {
  const { effects, attacker, timed } = sceneOf(CITIES[situation[3]], outlook(situation));
  expect([effects, attacker?.kills, timed?.text]).toEqual([played, kills, text]);
});

test('a neighbour is listed as open while war can be declared on it', () => {
  const stateFor = (who: Case[2], which: Case[3]) =>
    stateOfNeighbour(CITIES[which], outlook([DECLARE, 'adjoining', who, which]));
  expect([stateFor('leader', 'quiet'), stateFor('leader', 'bidOn')]).toEqual([CityState.OPEN, CityState.OPEN]);
  // Nothing is listed when the guild has no bids left, or when another has already become the
  // attacker.
  expect([stateFor('spent', 'quiet'), stateFor('leader', 'theirs')]).toEqual([undefined, undefined]);
  expect(stateFor('spent', 'attacked')).toBe(CityState.DECLARED);
  expect([stateFor('spent', 'lost'), stateFor('spent', 'rallying')]).toEqual([CityState.LOST, CityState.COUNTERING]);
});

test('a log has the newest day first, also where days of different months have the same number', () => {
  // Month -2 of 2025 is November 2024, so two of the times share a day and all three fall on a
  // 5th.
  const [november, january, later] = [at(9, 0, 5, -2), at(9, 0, 5, 0), at(8, 0, 5, -2)];
  const rows = byDay([november, january, later].map((doTime) => ({ doTime, cityId: 1, tmpId: 0, eventDetial: '' })));
  // Headings are written as negative times to tell them from events. The two November events share
  // one heading, which has the time of the newer.
  expect(rows.map((row) => ('time' in row ? -row.time : row.doTime))).toEqual([
    -january,
    january,
    -november,
    november,
    later,
  ]);
});

test('the best of a contest is who has defeated most, and its longest fight the first with the most rounds', () => {
  // The side with the higher val has won the fight.
  const fight = (left: number, right: number, leftVal: number, rightVal: number, rounds: number) =>
    ({
      leftVal,
      rightVal,
      briefing: { rounds, leftPlayer: { onlyid: left }, rightPlayer: { onlyid: right } },
    }) as stClanWarRecordBriefing;
  const fights = [fight(5000, 61, 1, 0, 3), fight(5000, 62, 0, 1, 7), fight(6000, 63, 1, 0, 7)];
  // 5000, 62 and 6000 have one win each; the tie goes to 62, the lowest id of the three.
  expect(mvpOf(fights)?.player.onlyid).toBe(62);
  expect(mvpOf([...fights, fight(6000, 64, 1, 0, 1)])).toMatchObject({ player: { onlyid: 6000 }, kills: 2 });
  // The second and third fights both have 7 rounds, and the earlier one is kept.
  expect(longestOf(fights)).toEqual([fights[1]]);
  // A fight without a winner or rounds yields neither a best player nor a longest fight.
  expect([mvpOf([fight(1, 2, 0, 0, 0)]), longestOf([fight(1, 2, 0, 0, 0)])]).toEqual([undefined, []]);
});
