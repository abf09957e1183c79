import type { Cancel, Time } from '../../world/server/Time.ts';

/** Every test begins on a Wednesday, at ten in the morning. */
const START = new Date(2025, 5, 4, 10).getTime();

interface Wait {
  due: number;
  /** 0 for once. */
  every: number;
  call: () => void;
}

/** The world's time in a test: it stands until it is stepped. */
export class SteppedTime implements Time {
  private ms = START;
  private readonly waits = new Set<Wait>();

  now(): number {
    return this.ms;
  }

  passed(): number {
    return this.ms;
  }

  after(ms: number, call: () => void): Cancel {
    return this.add({ due: this.ms + ms, every: 0, call });
  }

  every(ms: number, call: () => void): Cancel {
    return this.add({ due: this.ms + ms, every: ms, call });
  }

  /** What a long step has swallowed is not made up for, as on the client's clock. */
  advance(ms: number): void {
    this.ms += ms;
    const due = [...this.waits].filter((wait) => wait.due <= this.ms).sort((a, b) => a.due - b.due);
    for (const wait of due) {
      if (!this.waits.has(wait)) continue;
      if (wait.every) wait.due = this.ms + wait.every - ((this.ms - wait.due) % wait.every);
      else this.waits.delete(wait);
      wait.call();
    }
  }

  private add(wait: Wait): Cancel {
    this.waits.add(wait);
    return () => this.waits.delete(wait);
  }
}
