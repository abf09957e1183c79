// Days, weeks and hours are those of the place where the world stands, wherever the player is. Moments are in seconds since
// 1970. Clocks are changed twice a year: a day may have 23 hours or 25, so nobody else counts days in seconds.
import { DAY, HOUR } from './durations.ts';

/** From a moment on, clocks are so many seconds ahead of universal time. */
interface ClockChange {
  since: number;
  offset: number;
}

let changes: readonly ClockChange[] = [];

/** Follows the clocks of a server that tells how they go. Without that they go as this machine's. */
export function setClocks(told: readonly ClockChange[]): void {
  changes = told;
}

function offsetAt(moment: number): number {
  const change = changes.findLast(({ since }) => since <= moment) ?? changes[0];
  return change ? change.offset : -60 * new Date(moment * 1000).getTimezoneOffset();
}

/** How this server's clocks go in a stretch of time. */
export function clocksBetween(from: number, to: number): ClockChange[] {
  const told: ClockChange[] = [];
  for (let since = from - (from % HOUR); since < to; ) {
    const offset = offsetAt(since);
    if (offset !== told.at(-1)?.offset) told.push({ since, offset });
    since += offsetAt(since + DAY) === offset ? DAY : HOUR;
  }
  return told;
}

/** What calendar and clock show, as seconds of universal time. */
const shownAt = (moment: number): number => moment + offsetAt(moment);

/** When they first show that, or more. */
function whenShown(shown: number): number {
  const offsets = [offsetAt(shown - DAY), offsetAt(shown + DAY)];
  const earliest = shown - Math.max(...offsets);
  return shownAt(earliest) >= shown ? earliest : shown - Math.min(...offsets);
}

/** On which day a moment is, counted from some day long ago. */
export const dayOf = (moment: number): number => Math.floor(shownAt(moment) / DAY);

/** When a day begins, or when clocks show so many seconds after its midnight. */
export const startOf = (day: number, after = 0): number => whenShown(day * DAY + after);

/** When clocks show so many seconds more than at a moment: the same hour on another day. */
export const onClock = (moment: number, after: number): number => whenShown(shownAt(moment) + after);

/** From 1 for Monday to 7. */
export const weekdayOf = (moment: number): number => ((dayOf(moment) + 3) % 7) + 1;

/** A date whose universal parts, such as `getUTCHours`, are what calendar and clock show. */
export const dateOf = (moment: number): Date => new Date(shownAt(moment) * 1000);

/** The days on which the month of a moment and the next one begin, and how many months there were before it. */
export function monthOf(moment: number): { start: number; end: number; turn: number } {
  const date = dateOf(moment);
  const [year, month] = [date.getUTCFullYear(), date.getUTCMonth()];
  const [start, end] = [month, month + 1].map((one) => Date.UTC(year, one) / (DAY * 1000));
  return { start: start!, end: end!, turn: year * 12 + month };
}
