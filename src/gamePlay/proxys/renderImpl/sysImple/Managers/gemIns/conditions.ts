// The second star of a stage: what it asks of the line-up, and a line-up that tries to meet that.

import { Camp } from '../card/Camp.ts';
import { Job } from '../card/Job.ts';
import type { GemInsTpl } from './tpl/GemInsTpl.ts';

export const Comparison = { AT_MOST: 0, EXACTLY: 1, AT_LEAST: 2 } as const;

/** Whom the kinds of conditions count, from kind 1 on: camps first, then jobs. */
const CAMPS = [Camp.WATER, Camp.FIRE, Camp.WIND, Camp.RAIDEN, Camp.MOON, Camp.SUN];
const JOBS = [Job.ATTACK, Job.ASSASSIN, Job.GUARD, Job.PRIEST, Job.CONTROL];

export type Conditions = Pick<GemInsTpl, `${'con1' | 'extraCon1'}${'' | 'Type' | 'Parm'}`>;

interface Entrant {
  readonly sign: number;
  readonly camp: number;
  readonly job: number;
}

interface Condition {
  comparison: number;
  count: number;
  counts(hero: Entrant): boolean;
}

export function isCond(comparison: number, number: number, count: number): boolean {
  if (comparison === Comparison.AT_MOST) return number <= count;
  return comparison === Comparison.EXACTLY ? number === count : comparison === Comparison.AT_LEAST && number >= count;
}

function conditionsOf(stage: Conditions): Condition[] {
  const both = [
    [stage.con1, stage.con1Type, stage.con1Parm],
    [stage.extraCon1, stage.extraCon1Type, stage.extraCon1Parm],
  ] as const;
  return both
    .filter(([kind]) => kind)
    .map(([kind, comparison, count]) => ({
      comparison,
      count,
      counts: ({ camp, job }) =>
        kind > CAMPS.length ? job === JOBS[kind - CAMPS.length - 1] : camp === CAMPS[kind - 1],
    }));
}

const numberIn = (team: readonly Entrant[], { counts }: Condition) => team.filter(counts).length;

export const meetsConditions = (stage: Conditions, team: readonly Entrant[]): boolean =>
  conditionsOf(stage).every((one) => isCond(one.comparison, numberIn(team, one), one.count));

/**
 * Out of heroes that come strongest first: those whom the conditions call for, and then whoever doesn't spoil them. Where
 * those can't be had, simply the strongest.
 */
export function pickFor<Hero extends Entrant>(stage: Conditions, heroes: readonly Hero[], most: number): Hero[] {
  const conditions = conditionsOf(stage);
  const isCalledFor = (hero: Hero, team: Hero[]) =>
    conditions.some(
      (one) => one.comparison !== Comparison.AT_MOST && one.counts(hero) && numberIn(team, one) < one.count,
    );
  const isHarmless = (hero: Hero, team: Hero[]) =>
    conditions.every(
      (one) => one.comparison === Comparison.AT_LEAST || !one.counts(hero) || numberIn(team, one) < one.count,
    );
  const fill = (team: Hero[], takes: (hero: Hero, team: Hero[]) => boolean) => {
    for (const hero of heroes) {
      if (team.length < most && !team.some(({ sign }) => sign === hero.sign) && takes(hero, team)) team.push(hero);
    }
    return team;
  };

  const called = fill([], (hero, team) => isCalledFor(hero, team) && isHarmless(hero, team));
  const picks = meetsConditions(stage, called) ? fill(called, isHarmless) : fill([], () => true);
  return picks.sort((a, b) => Job.FORMATSORT.indexOf(a.job) - Job.FORMATSORT.indexOf(b.job));
}
