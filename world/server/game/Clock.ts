import type { Store } from '../Store.ts';
import type { Cancel, Time } from '../Time.ts';
import { DAY } from './kit/periods.ts';

/** Messages know no time beyond 2038, and name many that are still to come. */
export const LATEST = 2 ** 31 - 366 * DAY;

/** The server's time. Its days begin at the hour at which it opened: midnight. */
export class Clock {
  /** When the server opened, in seconds since 1970. */
  readonly opened: number;
  readonly stop: Cancel;
  private readonly store: Store;
  /** The seconds that were skipped. They are saved, or a restart would turn the time back. */
  private ahead: number;
  /** It shows an earlier moment for a while, so no period has begun anew. */
  isBack = false;
  private day: number;
  private readonly time: Time;
  private readonly newDay: () => void;

  constructor(store: Store, time: Time, newDay: () => void) {
    this.store = store;
    this.time = time;
    this.ahead = Math.min(store.find<number>('skipped') ?? 0, LATEST - Math.floor(time.now() / 1000));
    this.opened = store.get('opened', () => new Date(time.now()).setHours(0, 0, 0, 0) / 1000);
    this.newDay = newDay;
    this.keepOpen();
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
    this.ahead = this.store.set('skipped', this.ahead + seconds);
    this.look();
  }

  /**
   * Works something out as it was at an earlier moment. That holds for what follows from the seed and the time, such as
   * residents; what is kept stays as it is now.
   */
  asOf<Result>(seconds: number, work: () => Result): Result {
    const { ahead, isBack } = this;
    this.ahead -= this.seconds - seconds;
    this.isBack = true;
    try {
      return work();
    } finally {
      this.ahead = ahead;
      this.isBack = isBack;
    }
  }

  /** A machine whose clock is set back takes nobody to a time before the world. */
  private keepOpen(): void {
    this.ahead += Math.max(0, this.opened - this.seconds);
  }

  private look(): void {
    this.keepOpen();
    if (this.today === this.day) return;
    this.day = this.today;
    this.newDay();
  }
}
