/** So much may be missing in all before the times in a game are wrong, in ms. */
const LONG = 45_000;

/** Notices that the device has slept: meanwhile its date goes on, and on most devices the stopwatch stands still. */
export class Sleep {
  /** By how much the date was ahead of the stopwatch when the time was last right. */
  private ahead: number;

  constructor(date: number, stopwatch: number) {
    this.ahead = date - stopwatch;
  }

  /** Whether too much is missing by now. It is said once. */
  wasLong(date: number, stopwatch: number): boolean {
    const ahead = date - stopwatch;
    const isLong = ahead - this.ahead >= LONG;
    // a date that was set back says nothing
    if (isLong || ahead < this.ahead) this.ahead = ahead;
    return isLong;
  }
}
