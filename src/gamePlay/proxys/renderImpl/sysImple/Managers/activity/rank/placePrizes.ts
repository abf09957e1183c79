import type { TableItem } from '#game/resource/pattern/itemLists';

/** What the places from `key1` to `key2` get: a row of an event, or one of `RankType.getRankRwdByRankType`. */
export interface PlacePrize {
  key1: number;
  /** In a ranking by percentage it is the upper bound. */
  key2: number;
  rwd: readonly TableItem[];
  /** What stands for the places whichever they are, unless it is "0". */
  show?: string;
  /** Its table has a row of its own for those who have only taken part. */
  isJoin?: boolean;
  /** What stands for the range. */
  rankDesc?: string;
}

const EVERYBODY = 99999;
const MEDALS = 3;
export const FOR_TAKING_PART = '参与奖';

/** The prize of a place, from 1, or of a percentage. */
export const prizeOf = (prizes: readonly PlacePrize[], place: number, isPercentage = false): PlacePrize | undefined =>
  prizes.find(({ key1, key2 }) => (key1 === key2 && !isPercentage ? place === key1 : place <= key2));

/** What whoever has taken part gets, listed or not, if there is such a prize. */
export const forAll = (prizes: readonly PlacePrize[]): PlacePrize | undefined =>
  prizes.findLast(({ key2 }) => key2 === EVERYBODY);

/** What stands for a prize's places; nothing where a medal does. */
export function placesOf({ key1, key2, show, isJoin, rankDesc }: PlacePrize): string {
  if (show && show !== '0') return show;
  if (key1 === key2 && key1 <= MEDALS) return '';
  if (!isJoin && key2 === EVERYBODY) return FOR_TAKING_PART;
  return rankDesc || (key1 === key2 ? String(key1) : `${key1}-${key2}`);
}
