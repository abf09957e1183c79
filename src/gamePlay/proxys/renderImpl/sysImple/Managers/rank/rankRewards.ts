import type { TableItem } from '#game/resource/pattern/itemLists';
import { RankRwdTpl } from './tpl/RankRwdTpl.ts';

/** The places from `key1` to `key2`, and what they get. */
export interface RewardRange {
  key1: number;
  key2: number;
  rwd: readonly TableItem[];
  /** Whether the player takes part, as whoever asked has said. */
  isJoin: boolean;
  /** What is to stand for the places, or "0". */
  show: string;
  tpl: RankRwdTpl;
}

export function getRankRwdByRankType(type: number, isJoin = true): RewardRange[] {
  const rows = RankRwdTpl.peek(type) ?? [];
  return rows.map((tpl, i) => {
    const { rank, rwd, show } = tpl;
    return { key1: Math.min(rank, (rows[i - 1]?.rank ?? 0) + 1), key2: rank, rwd, isJoin, show, tpl };
  });
}

/** The range of a place; none for who isn't ranked, or is too far behind. */
export const rangeOf = (ranges: readonly RewardRange[], place: number): RewardRange | undefined =>
  ranges.find(({ key1, key2 }) => key1 <= place && place <= key2);
