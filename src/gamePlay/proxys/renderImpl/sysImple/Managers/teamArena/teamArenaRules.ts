// The week and the numbers of the team arena, for its screens and for the world.

export const MAX_MEMBER = 3;

/** The points of a friend in the hall, which aren't known. His power isn't shown either. */
export const NO_POINTS = -1;

export const TeamArenaParam = {
  WIN_POINTS: 905,
  LOSE_POINTS: 906,
  CHALLENGES: 908,
  /** The lengths of the first two stages, in seconds. */
  OFF_SEASON: 915,
  TEAM_SEASON: 916,
} as const;

export const Stage = { OFF_SEASON: 1, TEAM_SEASON: 2, FIGHT_SEASON: 3 } as const;
const FRIDAY = 5;

/** From 1 for Monday to 7. */
export function stageOn(weekday: number): number {
  if (weekday === FRIDAY) return Stage.TEAM_SEASON;
  return weekday > FRIDAY ? Stage.FIGHT_SEASON : Stage.OFF_SEASON;
}

/** A place as a share of all, in whole per cent, of which even the first has one; 0 is no place. */
export const percentOf = (rank: number, total: number): number =>
  total && rank > 0 ? Math.max(1, Math.round((100 * rank) / total)) : 0;

/** How much of the bar is filled that runs under chests of one `width`, a `gap` apart, each standing for one of `counts`. */
export function trackShare(counts: readonly number[], matches: number, width: number, gap: number): number {
  const next = counts.findIndex((count) => matches <= count);
  if (next < 0) return 1;
  const from = counts[next - 1] ?? 0;
  const part = (matches - from) / (counts[next]! - from || 1);
  const length = next ? width / 2 + (next - 1 + part) * (width + gap) : (part * width) / 2;
  return length / (counts.length * (width + gap) - gap);
}
