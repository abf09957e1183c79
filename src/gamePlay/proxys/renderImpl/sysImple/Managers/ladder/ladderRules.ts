// What the ladder allows a day, for its screens and for the world.
import type { pbTiantiTimeUpdate } from '#game/kyr/netconnection/command';

export const LadderParam = {
  ARENA_RANK: 202,
  /** Stands for the rank of somebody who had none. */
  MIN_RANK: 203,
  FREE: 204,
  PURCHASES: 205,
  PRICE: 206,
  PRICE_RISE: 207,
  TOP_PRICE: 208,
  LIKES: 209,
  RIVALS: 211,
} as const;

/** How many heroes each of the three teams holds. */
export const TEAMARR: readonly number[] = [2, 4, 6];

/** Today's counts, and the points. */
type Counts = Readonly<pbTiantiTimeUpdate>;
export const NO_COUNTS: Counts = { votetime: 0, fighttime: 0, fightbuytime: 0, point: 0 };

type Parameter = (id: number) => number;

export const challengesLeft = ({ fightbuytime, fighttime }: Counts, parameter: Parameter): number =>
  Math.max(0, parameter(LadderParam.FREE) + fightbuytime - fighttime);

export const purchasesLeft = ({ fightbuytime }: Counts, parameter: Parameter): number =>
  Math.max(0, parameter(LadderParam.PURCHASES) - fightbuytime);

export const likesLeft = ({ votetime }: Counts, parameter: Parameter): number =>
  Math.max(0, parameter(LadderParam.LIKES) - votetime);

/** Of the next challenge, in diamonds. */
export const priceOf = ({ fightbuytime }: Counts, parameter: Parameter): number =>
  Math.min(
    parameter(LadderParam.TOP_PRICE),
    parameter(LadderParam.PRICE) + parameter(LadderParam.PRICE_RISE) * fightbuytime,
  );

export const mayJoin = (arenaRank: number, parameter: Parameter): boolean =>
  arenaRank > 0 && arenaRank <= parameter(LadderParam.ARENA_RANK);

const WINS_NEEDED = 2;

const winsIn = (fights: readonly { winside?: number }[]) => fights.filter(({ winside }) => !winside).length;

/** Of three fights, however many of them are told. */
export const hasWonSeries = (fights: readonly { winside?: number }[]): boolean => winsIn(fights) >= WINS_NEEDED;

/** How a series stands after these, such as "2:1". */
export const scoreOf = (fights: readonly { winside?: number }[]): string =>
  `${winsIn(fights)}:${fights.length - winsIn(fights)}`;

/** What a result says of a place, where -1 is none. Who had none has come from the `lowest`. */
export function rankChange({ rank, rankbefore }: { rank: number; rankbefore: number }, lowest: number) {
  if (rank < 0) return { value: rankbefore < 0 ? '暂无' : rankbefore };
  const change = Math.abs((rankbefore < 0 ? lowest : rankbefore) - rank);
  return { value: rank, change: change || undefined };
}
