import os from 'node:os';

/** Ends a wait. */
export type Cancel = () => void;

/** Where the world takes its time from. A test brings its own, which moves with the frames of its clients. */
export interface Time {
  /** Milliseconds since 1970, by a clock that can be set. */
  now(): number;
  /** Milliseconds since some moment, which only become more. */
  passed(): number;
  after(ms: number, call: () => void): Cancel;
  every(ms: number, call: () => void): Cancel;
}

/** How far the clock is ahead of the time that has passed, in ms. It leaps when somebody sets it, or when the machine has slept. */
const lead = () => Date.now() - performance.now();
/** A leap, in ms: the time since the machine was started is told in seconds. */
const LEAP = 2000;
const awake = os.uptime() * 1000 - performance.now();
let slept = 0;
let lastLead = lead();

/** The machine's time. Nothing that waits for it keeps the process alive. */
export const realTime: Time = {
  now: () => Date.now(),
  passed() {
    const leap = lead() - lastLead;
    lastLead += leap;
    // it has been started for all the time that it has slept since, of which `performance` knows nothing
    if (leap > LEAP) slept = Math.max(slept, os.uptime() * 1000 - performance.now() - awake);
    return performance.now() + slept;
  },
  after(ms, call) {
    const timer = setTimeout(call, ms).unref();
    return () => clearTimeout(timer);
  },
  every(ms, call) {
    const timer = setInterval(call, ms).unref();
    return () => clearInterval(timer);
  },
};
