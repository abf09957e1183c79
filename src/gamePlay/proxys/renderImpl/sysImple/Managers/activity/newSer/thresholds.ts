// Rewards for a value that has come so far, such as the damage done to a boss. The world asks the same.
import type { TableItem } from '#game/resource/pattern/itemLists';

/** What a value of `dmg` brings. */
export interface ThresholdRow {
  dmg: number;
  rwd: readonly TableItem[];
  desc?: string;
  /** What the value is called, where it is neither damage nor exchanges. */
  title?: string;
  actID?: number;
  subType?: number;
}

/** A row as it stands for the player. */
export interface Threshold {
  tpl: ThresholdRow;
  nextTpl?: ThresholdRow;
  score: number;
  /** It is reached, whether or not it was claimed. */
  canGet: boolean;
  hasGet: boolean;
}

/** The events in which the value is a number of exchanges, and whose rows are claimed by their kind. */
export const EXCHANGES: readonly number[] = [353, 396];

/** `isClaimed` is asked with the places of the rows, from 1. */
export const thresholdsOf = (
  rows: readonly ThresholdRow[],
  score: number,
  isClaimed: (place: number) => boolean,
): Threshold[] =>
  rows.map((tpl, i) => ({ tpl, nextTpl: rows[i + 1], score, canGet: score >= tpl.dmg, hasGet: isClaimed(i + 1) }));

export const isWaiting = ({ canGet, hasGet }: Threshold): boolean => canGet && !hasGet;
