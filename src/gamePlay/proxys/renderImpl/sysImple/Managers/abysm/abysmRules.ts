// What is open in the corridor, who may fight there, and what stars bring. The world asks the same.
import { FmtType } from '../card/format/FmtType.ts';
import { Job } from '../card/Job.ts';
import type { AbysmTpl } from './AbysmTpl.ts';

export const Path = { LEFT: 1, RIGHT: 2, BOSS: 3 } as const;
export const FLOORS = 10;
export const TOP_BOSS_LEVEL = 3;
export const TOP_STARS = 6;

export const isBoss = ({ type }: AbysmTpl): boolean => type !== Path.LEFT && type !== Path.RIGHT;

export const isReached = ({ con }: AbysmTpl, cleared: readonly number[]): boolean =>
  con.length === 0 || con.some((id) => id === 0 || cleared.includes(id));

/** A stage on a path is won once; a boss can be fought again for more stars. */
export const mayFight = (stage: AbysmTpl, cleared: readonly number[]): boolean =>
  isReached(stage, cleared) && (isBoss(stage) || !cleared.includes(stage.id));

/** Each path has a line-up of its own; the boss meets the main team. */
export function lineUpFor({ type }: AbysmTpl): number {
  if (type === Path.LEFT) return FmtType.ABYSM_ATT;
  return type === Path.RIGHT ? FmtType.ABYSM_ASS : FmtType.HUNT_ATK;
}

/** A stage bans one job at most: the first that it doesn't name. */
export const bannedJob = ({ job }: Pick<AbysmTpl, 'job'>): number | undefined =>
  Job.FORMATSORT.find((one) => !job.includes(one));

/** Whether a line-up of heroes of these jobs is let in. */
export const letsIn = (stage: Pick<AbysmTpl, 'job'>, jobs: readonly number[]): boolean => {
  const banned = bannedJob(stage);
  return jobs.length > 0 && jobs.every((job) => job !== banned);
};

/** What a win with so many stars brings beyond the best result so far. */
export function starReward<Lot extends { dwBaseId: number; dwCount: number }>(
  { rwdArr2, rwdArr3 }: { rwdArr2: readonly Lot[]; rwdArr3: readonly Lot[] },
  stars: number,
  best: number,
): Lot[] {
  if (stars <= best) return [];
  const lots = [...(best ? [] : rwdArr2), ...rwdArr3.map((lot) => ({ ...lot, dwCount: lot.dwCount * (stars - best) }))];
  const summed = new Map<number, Lot>();
  for (const lot of lots) {
    summed.set(lot.dwBaseId, { ...lot, dwCount: lot.dwCount + (summed.get(lot.dwBaseId)?.dwCount ?? 0) });
  }
  return [...summed.values()].filter(({ dwCount }) => dwCount > 0);
}
