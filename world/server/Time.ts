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

/** The machine's time. Nothing that waits for it keeps the process alive. */
export const realTime: Time = {
  now: () => Date.now(),
  passed: () => performance.now(),
  after(ms, call) {
    const timer = setTimeout(call, ms).unref();
    return () => clearTimeout(timer);
  },
  every(ms, call) {
    const timer = setInterval(call, ms).unref();
    return () => clearInterval(timer);
  },
};
