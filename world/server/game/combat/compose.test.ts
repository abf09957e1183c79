import { describe, expect, test } from 'vitest';
import { ActionType, BuffUpdateType, CombatCardType } from '#features/combat/CombatConst';
import { DmgType } from '#features/combat/DmgType';
import { battlesOfEverything, randomBattle, randomSetup } from '../../../../tests/harness/battles.ts';
import { Chance } from '../kit/index.ts';
import type { Detail, Round } from './battle/Report.ts';
import {
  carried,
  compose,
  type Fighter,
  type Fought,
  type Levelled,
  monsterSide,
  pooled,
  type Side,
  scaled,
} from './index.ts';
import { skillOf, statusOf } from './rules/book.ts';

const INS = 2015;
const { SKILL, STATUS, ADD_CRET, DEL_CRET, MOVE_CRET } = ActionType;

const roundsOf = ({ report }: Fought) => report.newrounds!.rounds as Round[];
const detailsOf = (fought: Fought) => roundsOf(fought).flatMap(({ before, infos }) => [...before, ...infos]);
const resultsOf = ({ infos }: Detail) => infos.flatMap(({ target, triggerTargets }) => [target, ...triggerTargets]);

/** Reads a report from top to bottom, and says where it contradicts itself. */
function faultsOf(fought: Fought): string[] {
  const faults: string[] = [];
  const units = new Map(
    fought.report.carobjs!.map((unit) => [unit.tmpid!, { hp: Number(unit.nowhp), shield: 0, ...unit }]),
  );
  const statuses = new Set<number>();
  for (const detail of detailsOf(fought)) {
    const complain = (what: string) => faults.push(`${what}: ${JSON.stringify(detail)}`);
    const { detailType, changeType, detailonlyid = 0, objsChange = [] } = detail;
    if (detailType === ADD_CRET)
      for (const unit of objsChange) units.set(unit.tmpid, { hp: Number(unit.nowhp), shield: 0, ...unit });
    if (detailType === DEL_CRET) units.delete(detail.tmpid);
    if (detailType === STATUS) {
      if (changeType === BuffUpdateType.ADD || changeType === BuffUpdateType.MERGE) statuses.add(detailonlyid);
      if (!statuses.has(detailonlyid)) complain('no such status');
      if (changeType === BuffUpdateType.DELETE) statuses.delete(detailonlyid);
    }
    for (const { tmpid, changehp, finalhp, damagemask } of resultsOf(detail)) {
      const unit = units.get(tmpid)!;
      const bar = damagemask & (DmgType.SHIELD | DmgType.SHIELD_DEL) ? 'shield' : 'hp';
      const sum = damagemask & DmgType.SHIELD_DEL ? 0 : Math.max(0, unit[bar] + changehp);
      if (sum !== finalhp || !Number.isInteger(changehp)) complain(`${bar} of ${tmpid} was ${unit[bar]}`);
      if (!unit.hp && finalhp && bar === 'hp' && !(damagemask & DmgType.RELIVE)) complain('healed when fallen');
      unit[bar] = finalhp;
      if (unit.hp > Number(unit.maxhp)) complain('too healthy');
    }
  }
  for (const [id, hp] of Object.entries(fought.hp))
    if (units.get(Number(id))?.hp !== hp) faults.push(`${id} ends wrong`);
  // a client shows statuses before what is chained to the same act
  for (const { infos } of roundsOf(fought)) {
    infos.forEach(({ detailType, id, roundStep }, i) => {
      const chained = detailType === MOVE_CRET || (detailType === SKILL && skillOf(id!).chained);
      const next = infos[i + 1];
      if (chained && (!i || (next?.detailType === STATUS && next.roundStep === roundStep))) faults.push('out of order');
    });
  }
  return faults;
}

test('random battles add up, and between them use every skill, status and kind of result', () => {
  for (const fought of battlesOfEverything()) expect(faultsOf(fought), `seed ${fought.seed}`).toEqual([]);
}, 60_000);

test('a seed gives one battle, and a stronger side wins more often', () => {
  expect(randomBattle(7)).toEqual(randomBattle(7));
  const wins = [0.8, 1, 1.25].map((factor) => {
    const battles = Array.from({ length: 100 }, (_, seed) => {
      const setup = randomSetup(seed);
      const left = { ...setup.left, fighters: setup.left.fighters.map((one) => scaled(one, factor)) };
      return compose({ ...setup, left }, new Chance(seed));
    });
    return battles.filter(({ outcome }) => outcome.win).length;
  });
  expect(wins[1]).toBeGreaterThan(wins[0]! + 10);
  expect(wins[2]).toBeGreaterThan(wins[1]! + 10);
});

/** Of chaos, which no camp restrains. With as much defence as attack, and never hit critically, he takes what texts say. */
const dummy = (slot: number, more: Partial<Fighter> = {}, attrs: Fighter['attrs'] = {}): Fighter => ({
  ...{ sign: 2701, card: 270105, level: 1, star: 5, slot, skills: [], ...more },
  attrs: { 1: 100_000, 2: 1000, 3: 1000, 4: 100 - slot, 20: 10_000, ...attrs },
});
const knowing = (...ids: number[]) => ({ skills: ids.map((id): Levelled => [id, 1]) });
const under = (...names: string[]) => names.map((name): Levelled => [statusOf(name).id, 1]);
const fight = (left: Side, right: Side, rounds = 1) => compose({ ins: INS, left, right, rounds }, new Chance(1));
const castsOf = (fought: Fought, tmpid: number) =>
  detailsOf(fought).filter((detail) => detail.detailType === SKILL && detail.tmpid === tmpid && detail.infos.length);

describe('a blow', () => {
  test.each<[string, Partial<Fighter>, Fighter['attrs'], string[], Partial<Fighter>, string[], number]>([
    ['does what its text says', knowing(210401), {}, [], {}, [], 1050],
    ['grows with its level', { skills: [[210401, 3]] }, {}, [], {}, [], 1365],
    ['is stronger against a restrained camp', { sign: 2104 }, {}, [], { sign: 2212 }, [], 1250],
    ['is not weaker the other way round', { sign: 2212 }, {}, [], { sign: 2104 }, [], 1000],
    ['counts statuses on both sides', {}, {}, ['炽心'], {}, ['灯罩'], 1000],
    ['counts attributes against heroes and for plain attacks', {}, { 35: 2000, 39: 3000, 37: 9000 }, [], {}, [], 1500],
    ['counts a passive skill only where it says', knowing(221204), {}, [], {}, ['迟缓'], 1000],
    ['is critical', {}, { 19: 20_000, 25: 5000 }, [], {}, [], 2000],
  ])('%s', (_, striker, attrs, buffs, target, debuffs, damage) => {
    const left = { fighters: [dummy(0, striker, { ...attrs, 4: 999 })], buffs: under(...buffs) };
    const fought = fight(left, { fighters: [dummy(0, target)], buffs: under(...debuffs) });
    expect(Math.abs(fought.outcome.damage / damage - 1)).toBeLessThan(0.051);
  });

  test.each([
    ['all', 220102, [0, 1, 3, 4, 7]],
    ['the front', 231202, [0, 1]],
    ['the middle', 210702, [3, 4]],
    ['the back', 231002, [7]],
    ['a lane', 250802, [1, 4, 7]],
    ['the slowest', 230502, [7]],
  ])('at %s finds them', (_, skill, slots) => {
    const foes = [0, 1, 3, 4, 7].map((slot) => dummy(slot));
    const fought = fight({ fighters: [dummy(1, { ...knowing(skill), rage: 4 }, { 4: 999 })] }, { fighters: foes });
    expect(castsOf(fought, 1)[0]!.infos.map(({ target }) => foes[target.tmpid - 2]!.slot)).toEqual(slots);
  });

  test('at one foe goes to him who draws it', () => {
    const right = { fighters: [dummy(0), dummy(8, { ...knowing(230702), rage: 4 }, { 4: 999 })] };
    const fought = fight({ fighters: [dummy(0)] }, right);
    expect(castsOf(fought, 1)[0]!.infos[0]!.target.tmpid).toBe(3);
    expect(castsOf(fought, 3).map(({ id }) => id)).toEqual([230702, 900011]);
  });
});

test('rage is told by statuses, and spent on the fury skill', () => {
  const fought = fight(
    { fighters: [dummy(0, knowing(221201, 221202))] },
    { fighters: [dummy(0)], buffs: under('眩晕') },
    6,
  );
  expect(castsOf(fought, 1).map(({ id }) => id! % 10)).toEqual([1, 1, 2, 1, 1, 2]);
  const changes = detailsOf(fought)
    .filter(({ detailType, tmpid }) => detailType === STATUS && tmpid === 1)
    .map(({ lev, changeType }) => (changeType === BuffUpdateType.ADD ? lev : -lev!));
  expect(changes.slice(0, 6)).toEqual([1, 2, 1, -1, -2, -1]);
});

test.each([999, 1])('a status of one round costs one turn, whoever is faster (%i)', (speed) => {
  const singer = dummy(0, { ...knowing(261102), rage: 4 }, { 2: 0, 4: speed, 29: -10_000 });
  const fought = fight({ fighters: [singer] }, { fighters: [dummy(0)] }, 2);
  expect(castsOf(fought, 2)).toHaveLength(1);
});

test('the fallen rise once, unless their lamp is put out', () => {
  const phoenix = { fighters: [dummy(0, knowing(220103), { 1: 100 })] };
  const rounds = (...skills: number[]) =>
    fight({ fighters: [dummy(0, knowing(...skills), { 4: 999 })] }, phoenix, 5).outcome;
  expect(rounds()).toMatchObject({ win: true, rounds: 2 });
  expect(rounds(260203)).toMatchObject({ win: true, rounds: 1 });
});

test('hit points are carried over, and the attacker loses when the rounds run out', () => {
  const team = { fighters: [dummy(0, { key: 71 }), dummy(1, { key: 72 })] };
  const { report, outcome } = fight(carried(team, { 71: 0, 72: 0.5 }), { fighters: [dummy(0)] });
  expect(report.carobjs!.map(({ nowhp }) => nowhp)).toEqual([50_000, 100_000]);
  expect(outcome).toMatchObject({ win: false, left: { hp: { 71: 0, 72: expect.closeTo(0.49, 2) } } });
});

test("a boss's pool loses what is dealt, and a share of it is no great prize", () => {
  const boss = { ...pooled(monsterSide('2004_0'), 1e12, 4e11), buffs: under('毒雾') };
  const { report, outcome } = fight({ fighters: [dummy(0, {}, { 1: 1e9 })] }, boss, 3);
  expect(report.carobjs![1]).toMatchObject({ cardType: CombatCardType.MONSTER, nowhp: 4e11, maxhp: 1e12 });
  expect(outcome.right.pool).toBe(4e11 - outcome.damage);
  expect(outcome.damage).toBeLessThan(1e7);
});
