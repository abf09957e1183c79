// What both sides know of the shops whose goods stand on floors.
import type { ActivityDetailTpl } from '../tpl/ActivityDetailTpl.ts';

/** The `subType` of the rows of an exchange that is climbed by exchanging: a floor's `key1` exchanges open the next. */
export const GrainRainRow = { EXCHANGE: 1, GIFT: 2 } as const;

/** The same of one that is climbed by a score: a floor opens at its `key2`, a reward is due after `key1` exchanges. */
export const GrainBudsRow = { EXCHANGE: 1, GIFT: 2, FLOOR: 3, RANK: 4 } as const;

/** The stretch above a floor that has no higher one, or none that asks for more. */
const OPEN_END = 10_000;

/** The floor that so many exchanges have opened, and how many of them count towards the next. */
export function climbOf(floors: readonly Pick<ActivityDetailTpl, 'key1'>[], exchanges: number) {
  let [floor, progress] = [1, exchanges];
  for (const { key1 } of floors.slice(0, -1)) {
    if (progress < key1) break;
    progress -= key1;
    floor++;
  }
  return { floor, progress };
}

/** How far a score has come on the way from a floor to the next, from 0 to 1. */
export function shareAbove(floors: readonly Pick<ActivityDetailTpl, 'key2'>[], floor: number, score: number): number {
  const from = floors[floor - 1]?.key2 ?? 0;
  const stretch = (floors[floor]?.key2 ?? from) - from || OPEN_END;
  return Math.min(1, Math.max(0, score - from) / stretch);
}
