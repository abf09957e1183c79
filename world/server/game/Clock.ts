import { dayOf, startOf } from '#game/kyr/render/sysTools/calendar';
import type { Store } from '../Store.ts';
import type { Cancel, Time } from '../Time.ts';
import { DAY, HOUR, MINUTE } from './kit/periods.ts';

/** Messages know no time beyond 2038, and name many that are still to come. */
export const LATEST = 2 ** 31 - 366 * DAY;

/**
 * The server's time. While somebody plays it only goes on: a machine's clock may be set back, and what was claimed today could be
 * claimed again. What that clock shows counts when it has shown it for a minute: it may be wrong for a moment.
 */
export class Clock {
  /** When the server opened, in seconds since 1970. */
  readonly opened: number;
  readonly stop: Cancel;
  /** The seconds that were skipped. They are saved, or a restart would turn the time back. */
  private ahead: number;
  /** When the time that has passed began, in ms since 1970. */
  private start = Number.NEGATIVE_INFINITY;
  /** The same by the least that the machine shows in this minute. */
  private least = Number.POSITIVE_INFINITY;
  private minuteEnd: number;
  /** It shows an earlier moment for a while, so no period has begun anew. */
  isBack = false;
  private day: number;

  constructor(
    private readonly store: Store,
    private readonly time: Time,
    private readonly isWatched: () => boolean,
    private readonly newDay: () => void,
  ) {
    this.opened = store.get('opened', () => startOf(dayOf(time.now() / 1000)));
    this.ahead = Math.min(store.find<number>('skipped') ?? 0, LATEST - Math.floor(this.machine / 1000));
    const reached = store.find<number>('reached') ?? this.opened + this.ahead;
    this.start = Math.max(this.shown, (reached - this.ahead) * 1000 - time.passed());
    this.minuteEnd = time.passed() + MINUTE * 1000;
    this.day = this.today;
    this.stop = time.every(1000, () => this.look());
  }

  get seconds(): number {
    return this.since(this.start);
  }

  private since(start: number): number {
    return Math.floor((start + this.time.passed()) / 1000) + this.ahead;
  }

  /** What the machine's clock shows, in ms; nothing if that can't be. */
  private get machine(): number {
    const now = this.time.now();
    return now >= this.opened * 1000 && now < LATEST * 1000 ? now : 0;
  }

  /** When the time that has passed began, by that. */
  private get shown(): number {
    return this.machine ? this.machine - this.time.passed() : this.start;
  }

  get today(): number {
    return this.dayOf(this.seconds);
  }

  /** On which day of the server's life something was, the first being 0. */
  dayOf(seconds: number): number {
    return dayOf(seconds) - dayOf(this.opened);
  }

  /** The share of a span that has passed, hour by hour: so the residents gain what they reach in it. */
  progress(from: number, to: number): number {
    const hours = Math.floor((this.seconds - from) / HOUR);
    return Math.min(1, (hours * HOUR) / (to - from));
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

  /** Turns the day if it is over. */
  look(): void {
    const { day } = this;
    this.heedMachine();
    this.day = this.today;
    if (this.day !== day) this.newDay();
  }

  private heedMachine(): void {
    this.least = Math.min(this.least, this.shown);
    if (this.time.passed() < this.minuteEnd) return;
    if (this.least > this.start || !this.isWatched()) this.start = this.least;
    // a restart goes on from the last full hour
    const hours = Math.floor((this.since(this.least) - this.opened) / HOUR);
    this.store.set('reached', this.opened + hours * HOUR);
    this.least = Number.POSITIVE_INFINITY;
    this.minuteEnd = this.time.passed() + MINUTE * 1000;
  }
}
