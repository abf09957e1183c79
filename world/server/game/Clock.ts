import type { Store } from '../Store.ts';

const DAY = 86_400;

/** The server's time. Its days begin at the hour at which it opened: midnight. */
export class Clock {
  /** When the server opened, in seconds since 1970. */
  readonly opened: number;
  private ahead = 0;
  private day: number;
  private readonly timer: NodeJS.Timeout;
  private readonly newDay: () => void;

  constructor(store: Store, newDay: () => void) {
    this.opened = store.get('opened', () => new Date().setHours(0, 0, 0, 0) / 1000);
    this.newDay = newDay;
    this.day = this.today;
    this.timer = setInterval(() => this.look(), 1000).unref();
  }

  get seconds(): number {
    return Math.floor(Date.now() / 1000) + this.ahead;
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

  stop(): void {
    clearInterval(this.timer);
  }

  private look(): void {
    if (this.today === this.day) return;
    this.day = this.today;
    this.newDay();
  }
}
