import type { ArenaRwdTpl } from './tpl/ArenaRwdTpl.ts';

export interface ArenaChest {
  tpl: ArenaRwdTpl;
  canGet: boolean;
  hasGet: boolean;
}

/** Chests are opened in their order, so the last one that was tells about all. */
export const chestsAt = (rows: readonly ArenaRwdTpl[], fights: number, lastOpened: number): ArenaChest[] =>
  rows.map((tpl) => ({ tpl, canGet: fights >= tpl.cnt, hasGet: lastOpened >= tpl.id }));

export const isDue = ({ canGet, hasGet }: ArenaChest): boolean => canGet && !hasGet;

/** How full the bar is along which chests stand at equal distances, and the count of the next one. */
export function chestProgress(counts: readonly number[], fights: number): { share: number; goal: number } {
  const next = counts.findIndex((count) => count > fights);
  if (next < 0) return { share: 1, goal: counts.at(-1) ?? 0 };
  const [from, goal] = [counts[next - 1] ?? 0, counts[next]!];
  return { share: (next + (fights - from) / (goal - from)) / counts.length, goal };
}

/** The row that rewards a place, of rows that each name their last one. */
export const bandOf = <Row extends { id: number }>(rows: readonly Row[], place: number): Row | undefined =>
  place > 0 ? rows.find(({ id }) => place <= id) : undefined;

/** For a countdown: the moment at which a season ends, else the seconds that it had left when that was told; 0 after it. */
export const seasonEndOf = ({ lefttime = 0, seasonfinish = 0 } = {}): number =>
  lefttime > 0 ? seasonfinish || lefttime : 0;
