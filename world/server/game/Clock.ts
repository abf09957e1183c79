import type { Store } from '../Store.ts';
import type { Cancel, Time } from '../Time.ts';

const DAY = 86_400;

/** The server's time. Its days begin at the hour at which it opened: midnight. */
export class Clock {
  /** When the server opened, in seconds since 1970. */
  readonly opened: number;
  readonly stop: Cancel;
  private ahead = 0;
  private day: number;
  private readonly time: Time;
  private readonly newDay: () => void;

  constructor(store: Store, time: Time, newDay: () => void) {
    this.time = time;
    this.opened = store.get('opened', () => new Date(time.now()).setHours(0, 0, 0, 0) / 1000);
    this.newDay = newDay;
    this.day = this.today;
    this.stop = time.every(1000, () => this.look());
  }

  get seconds(): number {
    return Math.floor(this.time.now() / 1000) + this.ahead;
  }

  get today(): number {
    return this.dayOf(this.seconds);
  }

  /** On which day of the server's life something was, the first being 0. */
  dayOf(seconds: number): number {
    return Math.floor((seconds - this.opened) / DAY);
  }

  /** Lets time pass at once, for a test or an impatient player. */
  skip(seconds: number): void {
    this.ahead += seconds;
    this.look();
  }

  private look(): void {
    if (this.today === this.day) return;
    this.day = this.today;
    this.newDay();
  }
}
