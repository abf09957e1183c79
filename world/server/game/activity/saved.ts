import { kept, type Lot } from '../kit/index.ts';

/** What a player has done in one run. */
export interface Progress {
  start: number;
  /** The last day on which he was there. */
  day: number;
  /** By `actionKey`. */
  counts: Record<string, number>;
  /** By `subID`. */
  claimed: number[];
  bought: Record<number, number>;
  /** In hundredths of a yuan. */
  recharged: number;
  /** What he could claim when he was last told how it stands. */
  due?: Lot[];
  /** It is over, and his place has been rewarded. */
  settled?: boolean;
}

/** By event: the last run in which he took part. */
export const allOf = kept('activity', (): Record<number, Progress> => ({}));
