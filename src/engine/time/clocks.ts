import { Clock } from './Clock.ts';

/** The frame clock: everything that isn't a battle runs on it. */
export const clock = new Clock();

/**
 * What the player has to see runs on it, such as the seconds that he has to choose: it stands still while the page is hidden.
 * Battles stop with it, so whatever covers the whole game sets its scale to 0.
 */
export const seenClock = new Clock();

/** The clock of battles: its scale is their speed, and 0 pauses them. */
export const battleClock = new Clock();

/**
 * @internal What the engine itself has still to do before a frame is drawn, such as layouts: `upkeep.later(this, …)`.
 * It isn't on the frame clock, since a feature may cancel all that a control of its own waits for there.
 */
export const upkeep = new Clock();

interface Device {
  /** Milliseconds that move within a frame. */
  stopwatch(): number;
  /** Milliseconds since 1970, as the device believes. */
  date(): number;
}

let device: Device = { stopwatch: () => performance.now(), date: () => Date.now() };

/** Tests bring their own time. */
export function setDevice(other: Device): void {
  device = other;
}

/** For budgets only ("stop after 17 ms"): unlike the clocks, it moves within a frame. */
export function stopwatch(): number {
  return device.stopwatch();
}

/** What the device takes for the date, in ms since 1970. Players set it as they like: ask the server's time for rules. */
export function deviceDate(): number {
  return device.date();
}
