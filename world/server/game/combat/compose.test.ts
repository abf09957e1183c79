/*
 * Fights whole battles through compose and checks what comes back, both the report for the client
 * and the outcome. Random battles go through faultsOf, which replays a report detail by detail and
 * keeps its own hit points, shields and statuses to compare with those told. The other tests stage
 * a few fellows so that one rule shows in a number, a list of casts or a list of statuses. A test
 * keeps the object of a fellow whom it asks about later, since struckBy, castBy and numberOf take
 * that object.
 */
import { describe, expect, test } from 'vitest';
import { ActionType, BuffUpdateType, CombatCardType } from '#features/combat/CombatConst';
import { DmgType } from '#features/combat/DmgType';
import { getRelicTpl } from '#features/relic/tpl/RelicTpl';
import { battlesOfEverything, randomBattle, randomSetup } from '../../../../tests/harness/battles.ts';
import { detailsOf, type Fellow, fight, roundsOf, sideOf } from '../../../../tests/harness/fights.ts';
import { Chance } from '../kit/index.ts';
import type { Detail } from './battle/Report.ts';
import { carried, compose, type Fought, monsterSide, pooled, relicFighter, scaled } from './index.ts';
import { skillOf, statusOf } from './rules/book.ts';

const INS = 2015;
const { SKILL, STATUS, ADD_CRET, DEL_CRET, MOVE_CRET } = ActionType;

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
      // A merge can bring a new number too: attach reports MERGE for a second piece of a status
      // that stacks, and that piece has an instance of its own.
      if (changeType === BuffUpdateType.ADD || changeType === BuffUpdateType.MERGE) statuses.add(detailonlyid);
      if (!statuses.has(detailonlyid)) complain('no such status');
      if (changeType === BuffUpdateType.DELETE) statuses.delete(detailonlyid);
    }
    for (const { tmpid, changehp, finalhp, damagemask } of resultsOf(detail)) {
      const unit = units.get(tmpid)!;
      const bar = damagemask & (DmgType.SHIELD | DmgType.SHIELD_DEL) ? 'shield' : 'hp';
      // Nobody goes below 0: who has 120 and loses 200 must be told at 0. The end of a shield
      // comes with a change of 0, so one with 300 left can't be added up and has to end at 0.
      const sum = damagemask & DmgType.SHIELD_DEL ? 0 : Math.max(0, unit[bar] + changehp);
      if (sum !== finalhp || !Number.isInteger(changehp)) complain(`${bar} of ${tmpid} was ${unit[bar]}`);
      // This needs the hit points from before the result, so it stands ahead of the line that
      // overwrites them.
      if (!unit.hp && finalhp && bar === 'hp' && !(damagemask & DmgType.RELIVE)) complain('healed when fallen');
      unit[bar] = finalhp;
      if (unit.hp > Number(unit.maxhp)) complain('too healthy');
    }
  }
  // Who has left the field by DEL_CRET is no longer in units, so he counts as wrong if the battle
  // still gives hit points for him.
  for (const [id, hp] of Object.entries(fought.hp))
    if (units.get(Number(id))?.hp !== hp) faults.push(`${id} ends wrong`);
  // a client shows statuses before what is chained to the same act
  for (const { infos } of roundsOf(fought)) {
    infos.forEach(({ detailType, id, roundStep }, i) => {
      // Moves count as chained as well. Something chained can't open a round, as it needs an act
      // before it, and no status of the same roundStep may come right after it.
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
  // The three runs share their 100 seeds, so only the strength of the left side differs. Each step
  // must bring more than 10 further wins: after 30, 41 will do and 40 won't.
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

test('a relic that heals is seen on its whole side, also on who lacks nothing', () => {
  const BELL = 3;
  const left = sideOf({ front: [{}, {}] });
  const relics = [relicFighter(BELL, 0, 0, left.fighters)];
  const fought = compose(
    { ins: INS, left: { ...left, relics }, right: sideOf({ front: [{}] }), rounds: 1 },
    new Chance(1),
  );
  const rings = detailsOf(fought).find(({ id }) => id === getRelicTpl(BELL, 0)!.relicSkill[0])!;
  expect(rings.infos.map(({ target }) => target.tmpid)).toEqual([1, 2]);
});

describe('a blow', () => {
  // The last number is the damage expected, where 1000 is a blow that nothing changes. Bonuses are
  // in ten-thousandths: 2000 against heroes and 3000 with plain attacks add up to half, so 1500,
  // while the 9000 for fury skills must stay out of a plain attack.
  test.each<[string, Fellow, Fellow, number]>([
    ['does what its text says', { knows: { 甩尾: 1 } }, {}, 1050],
    ['grows with its level', { knows: { 甩尾: 3 } }, {}, 1365],
    ['is stronger against a restrained camp', { camp: 'water' }, { camp: 'fire' }, 1250],
    ['is not weaker the other way round', { camp: 'fire' }, { camp: 'water' }, 1000],
    ['counts statuses on both sides', { under: ['炽心'] }, { under: ['灯罩'] }, 1000],
    [
      'counts attributes against heroes and for plain attacks',
      { againstHeroes: 2000, withPlainAttacks: 3000, withFurySkills: 9000 },
      {},
      1500,
    ],
    ['counts a passive skill only where it says', { knows: { 越烧越旺: 1 } }, { under: ['迟缓'] }, 1000],
    ['is critical', { crit: 20_000, critDamage: 5000 }, {}, 2000],
  ])('%s', (_, striker, target, damage) => {
    const { outcome } = fight({ front: [{ ...striker, first: true }] }, { front: [target] });
    // Damage may stray by about 5 percent, so 1000 stands for anything from 950 to 1050.
    expect(Math.abs(outcome.damage / damage - 1)).toBeLessThan(0.051);
  });

  // the front, the middle and the back row of the foes, numbered as they are struck; o isn't
  test.each([
    ['all', '开炉', '12 34 .5'],
    ['the front', '转三圈', '12 oo .o'],
    ['the middle', '涨潮', 'oo 12 .o'],
    ['the back', '飞咯', 'oo oo .1'],
    ['a lane', '一条直线', 'o1 o2 .3'],
    ['the slowest', '限时专送', 'oo oo .1'],
  ])('at %s finds them', (_, skill, picture) => {
    // He stands in the second column, which is why a lane reads "o1 o2 .3".
    const striker = { knows: { [skill]: 1 }, furious: true, first: true };
    const foes = { front: [{}, {}], middle: [{}, {}], back: [null, {}] };
    const struck = fight({ front: [null, striker] }, foes).struckBy(striker);
    // A foe who isn't in the list gives -1, so 0, and is drawn as o; an empty place is a dot. Each
    // {} is an object of its own, so equal foes aren't mixed up.
    const draw = (foe: Fellow | null) => (foe ? struck.lastIndexOf(foe) + 1 || 'o' : '.');
    const drawn = Object.values(foes).map((row) => row.map(draw).join(''));
    expect(drawn.join(' ')).toBe(picture);
  });

  test('at one foe goes to him who draws it', () => {
    const striker = {};
    const guard = { knows: { 守门: 1 }, furious: true, first: true };
    const fought = fight({ front: [striker] }, { front: [{}], back: [null, null, guard] });
    expect(fought.struckBy(striker)).toEqual([guard]);
    expect(fought.castBy(guard)).toEqual(['守门', '还手']);
  });
});

test('rage is told by statuses, and spent on the fury skill', () => {
  const stoker = { knows: { 劈炭: 1, 满满一筐: 1 } };
  const fought = fight({ front: [stoker] }, { front: [{ under: ['眩晕'] }] }, 6);
  expect(fought.castBy(stoker)).toEqual(['劈炭', '劈炭', '满满一筐', '劈炭', '劈炭', '满满一筐']);
  // Rage comes in pieces of 1, 2 and 1, and addRage takes the latest away first, so spending all 4
  // reads -1, -2, -1. Whatever isn't an ADD is counted as a loss.
  const changes = detailsOf(fought)
    .filter(({ detailType, tmpid }) => detailType === STATUS && tmpid === fought.numberOf(stoker))
    .map(({ lev, changeType }) => (changeType === BuffUpdateType.ADD ? lev : -lev!));
  expect(changes.slice(0, 6)).toEqual([1, 2, 1, -1, -2, -1]);
});

// Of two turns the sleeper must keep one. If the singer is faster, the first is lost. If he is
// slower, the sleeper has already acted, so lasting makes the one round two and the second turn is
// lost.
test.each([999, 1])('a status of one round costs one turn, whoever is faster (%i)', (speed) => {
  const singer = { knows: { 慢板: 1 }, furious: true, attack: 0, speed, aim: -10_000 };
  const sleeper = {};
  expect(fight({ front: [singer] }, { front: [sleeper] }, 2).castBy(sleeper)).toHaveLength(1);
});

test.each([
  ['from the start', '庄家', '手气', {}],
  ['also for who had already had his turn', '亮的我都要', '熄灯', { health: 100, speed: 999 }],
])('a status for good stays, %s', (_, skill, name, foe) => {
  const fought = fight({ front: [{ knows: { [skill]: 1 } }] }, { front: [foe, {}] }, 4);
  const told = detailsOf(fought).filter(({ detailType, id }) => detailType === STATUS && id === statusOf(name).id);
  // A single ADD in four rounds means that it neither ran out nor was renewed. For rounds of 0
  // lasting has to give 0 even after a missed turn, since 0 + 1 would let it end.
  expect(told.map(({ changeType }) => changeType)).toEqual([BuffUpdateType.ADD]);
});

test('the fallen rise once, unless their lamp is put out', () => {
  // With 100 hit points the foe falls to one blow, so the number of rounds tells how often he had
  // to be felled.
  const end = (striker: Fellow) =>
    fight({ front: [{ ...striker, first: true }] }, { front: [{ knows: { 千年不熄: 1 }, health: 100 }] }, 5).outcome;
  expect(end({})).toMatchObject({ win: true, rounds: 2 });
  expect(end({ knows: { 亮的我都要: 1 } })).toMatchObject({ win: true, rounds: 1 });
});

test('hit points are carried over, and the attacker loses when the rounds run out', () => {
  const [fallen, wounded] = [{ key: 71 }, { key: 72 }];
  const left = carried(sideOf({ front: [fallen, wounded] }), { 71: 0, 72: 0.5 });
  const { report, outcome } = compose({ ins: INS, left, right: sideOf({ front: [{}] }), rounds: 1 }, new Chance(1));
  // Only the wounded one and the foe are lined up. Who was carried over with 0 doesn't enter the
  // field, yet the outcome below still lists him with 0.
  expect(report.carobjs!.map(({ nowhp }) => nowhp)).toEqual([50_000, 100_000]);
  expect(outcome).toMatchObject({ win: false, left: { hp: { 71: 0, 72: expect.closeTo(0.49, 2) } } });
});

test("a boss's pool loses what is dealt, and a share of it is no great prize", () => {
  const boss = pooled(monsterSide('2004_0'), 1e12, 4e11);
  // The cap in share, three times the attack, is what keeps the damage small: a single percent of
  // 1e12 would be 1e10, a thousand times the limit below.
  const right = { ...boss, buffs: sideOf({ front: [{ under: ['毒雾'] }] }).buffs };
  const left = sideOf({ front: [{ health: 1e9 }] });
  const { report, outcome } = compose({ ins: INS, left, right, rounds: 3 }, new Chance(1));
  expect(report.carobjs![1]).toMatchObject({ cardType: CombatCardType.MONSTER, nowhp: 4e11, maxhp: 1e12 });
  expect(outcome.right.pool).toBe(4e11 - outcome.damage);
  // The client is told of a victory over any pool, though the boss still stands and the outcome
  // says so.
  expect([report.win, outcome.win]).toEqual([true, false]);
  expect(outcome.damage).toBeLessThan(1e7);
});
