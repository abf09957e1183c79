import type { Zone } from '../Zone.ts';

export { DAY, HOUR, MINUTE } from '#game/kyr/render/sysTools/durations';

/** Names the stretch of time that a zone is in. When the name changes, what counts by it begins anew. */
export type Period = (zone: Zone) => number | string;

/** Rounds of so many days, the first of which began with the zone. */
export const everyDays =
  (days: number): Period =>
  ({ day }) =>
    Math.floor((day - 1) / days);

export const DAILY: Period = everyDays(1);
/** From Monday to Sunday. */
export const WEEKLY: Period = ({ day, weekday }) => day - weekday;
export const MONTHLY: Period = ({ month }) => month.start - 1;
