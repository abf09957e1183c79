/** The kinds of figures that the host has of a player's day in its club. */
export const ClubFigure = { DAYS: 1, LIKES: 4 } as const;
export const DATA_TYPE_LIST = [4, 5, 6];
/** By a task's index: the figure that it counts. */
export const FIGURE_OF_TASK: Readonly<Record<number, number>> = { 11: 6, 12: 5, 13: 4 };

/** The rewards for coming stand every so many days, and begin anew after a round. */
export const DAYS_APART = 3;
export const ROUND = 15;

export const dayOfRound = (days: number): number => (days ? ((days - 1) % ROUND) + 1 : 0);

/** The likes of all days, of which `today` are those of `openday`. */
export interface Likes {
  openday: number;
  likeCount: number;
  today?: number;
}

/** The host only knows the likes of the day. Each is counted once, and none is taken back. */
export function withLikes(kept: Likes | null, openday: number, likes: number): Likes {
  const counted = kept?.openday === openday ? (kept.today ?? 0) : 0;
  const today = Math.max(counted, likes);
  return { openday, likeCount: (kept?.likeCount ?? 0) + today - counted, today };
}
