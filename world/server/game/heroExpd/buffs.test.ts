/*
 * Holds the buff table to its own texts. For each buff, one hero of every camp and job that occurs
 * fights his unaided double, and the gain measured on both is compared with the percentage in the
 * description.
 */
import { expect, test } from 'vitest';
import { Job } from '#features/card/Job';
import { roster } from '../card/index.ts';
import { Battle } from '../combat/battle/Battle.ts';
import type { Unit } from '../combat/battle/Unit.ts';
import type { Fighter } from '../combat/index.ts';
import { Chance } from '../kit/index.ts';
import { buffs, statusesFor } from './run.ts';

/** The targets of the table: all heroes, then these, then the camps. */
const JOBS = [Job.ATTACK, Job.ASSASSIN, Job.CONTROL, Job.GUARD, Job.PRIEST];

/** By how many percent a hero is above what he came with, by the words of the buffs' texts. */
const GAINS: Record<string, (hero: Unit) => number> = {
  // The base is 100, so the difference is already a percentage: 120 means a gain of 20.
  攻击: (hero) => hero.value('attack') - 100,
  防御: (hero) => hero.value('defence') - 100,
  速度: (hero) => hero.value('speed') - 100,
  伤害: (hero) => hero.percent('damage'),
  伤害降低: (hero) => hero.percent('guard'),
  暴击率: (hero) => hero.percent('crit'),
  暴击伤害: (hero) => hero.percent('critDamage'),
  治疗效果: (hero) => hero.percent('healing'),
  吸血: (hero) => hero.percent('leech'),
};

const plain = (sign: number): Fighter => ({
  ...{ sign, card: sign * 100 + 5, level: 1, star: 5, slot: 0, skills: [] },
  attrs: { 1: 1e6, 2: 100, 3: 100, 4: 100 },
});

test('each buff gives what its text says, to the job or camp of its icon and to nobody else', () => {
  // The map keeps one hero for each pair of camp and job, the last in the roster.
  const heroes = [...new Map(roster().map((kind) => [`${kind.camp} ${kind.job}`, kind])).values()];
  for (const { id, name, desc, targetType } of buffs.all) {
    // Takes the name of the value, without a trailing 提升, and the digits before the percent sign.
    const [, stat, percent] = /{br}(.+?)(?:提升)?{c:.* (\d+)%/.exec(desc)!;
    const gains = heroes.map(({ sign }) => {
      const hero = plain(sign);
      const helped = { ...hero, buffs: statusesFor(sign, [id]) };
      const battle = new Battle([{ fighters: [helped] }, { fighters: [hero] }], new Chance(1));
      battle.fight(1);
      return battle.units.slice(0, 2).map((unit) => Math.round(GAINS[stat!]!(unit)));
    });
    // 0 means everybody, 1 to 5 a job in the order of JOBS, and 6 plus the camp a camp.
    const meant = heroes.map(({ job, camp }) => [0, 1 + JOBS.indexOf(job), 6 + camp].includes(targetType));
    // Without this, a target that fits no hero would pass if the buff did nothing.
    expect(meant, name).toContain(true);
    // The second number is the double's, who must gain nothing.
    expect(gains, name).toEqual(meant.map((isMeant) => [isMeant ? Number(percent) : 0, 0]));
  }
});
