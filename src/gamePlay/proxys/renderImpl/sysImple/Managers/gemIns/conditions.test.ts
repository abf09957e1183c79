/*
 * Checks the automatic line-up against the stage conditions: each case gives the numbers of one or
 * two conditions, the signs expected in a team of four, and whether that team meets them. The
 * expected signs stand in the order of jobs in the formation, not by strength.
 */
import { expect, test } from 'vitest';
import { Camp } from '../card/Camp.ts';
import { Job } from '../card/Job.ts';
import { Comparison, type Conditions, meetsConditions, pickFor } from './conditions.ts';

const { AT_MOST, EXACTLY, AT_LEAST } = Comparison;
/**
 * Kinds 1 to 6 are camps and 7 to 11 are jobs, so 9 is the third job, the guard.
 */
const Kind = { WATER: 1, FIRE: 2, MOON: 5, GUARD: 9, CONTROL: 11 };

/** The strongest first; the second is another copy of the first. */
const HEROES = [
  [1, Camp.FIRE, Job.ATTACK],
  [1, Camp.FIRE, Job.ATTACK],
  [2, Camp.FIRE, Job.ASSASSIN],
  [3, Camp.WIND, Job.PRIEST],
  [4, Camp.FIRE, Job.GUARD],
  [5, Camp.WIND, Job.GUARD],
  [6, Camp.WATER, Job.GUARD],
  [7, Camp.MOON, Job.ATTACK],
].map(([sign, camp, job]) => ({ sign: sign!, camp: camp!, job: job! }));

/**
 * A missing second condition becomes kind 0, which is left out of the judging.
 */
function stageOf([con1, con1Type, con1Parm, extraCon1 = 0, extraCon1Type = 0, extraCon1Parm = 0]: number[]) {
  return { con1, con1Type, con1Parm, extraCon1, extraCon1Type, extraCon1Parm } as Conditions;
}

// In the sixth case hero 4 is a guard but of the fire camp, of which none is allowed, so guard 5
// is called instead.
test.each([
  ['two guards, then the strongest', [Kind.GUARD, AT_LEAST, 2], [4, 5, 1, 2], true],
  ['no second of a camp', [Kind.FIRE, AT_MOST, 1], [5, 6, 1, 3], true],
  ['no more than the exact number', [Kind.FIRE, EXACTLY, 1], [5, 6, 1, 3], true],
  ['the moon as the fifth kind', [Kind.MOON, AT_LEAST, 1], [7, 1, 2, 3], true],
  ['one hero for both', [Kind.WATER, AT_LEAST, 1, Kind.GUARD, AT_MOST, 1], [6, 1, 2, 3], true],
  ['a guard who spoils nothing', [Kind.GUARD, AT_LEAST, 1, Kind.FIRE, AT_MOST, 0], [5, 6, 7, 3], true],
  ['the strongest, if nobody fits', [Kind.CONTROL, AT_LEAST, 1], [4, 1, 2, 3], false],
])('the automatic line-up takes %s', (_, numbers, signs, isMet) => {
  const stage = stageOf(numbers);
  const team = pickFor(stage, HEROES, 4);
  expect(team.map(({ sign }) => sign)).toEqual(signs);
  expect(meetsConditions(stage, team)).toBe(isMet);
});
