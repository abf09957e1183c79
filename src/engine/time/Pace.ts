const FRAME = 1000 / 60;

/** Chooses among a screen's own frames so that there are at most 60 a second, evenly spread. */
export class Pace {
  private last: number;
  private due: number;

  constructor(now: number) {
    this.last = now;
    this.due = now;
  }

  /** How much time a frame at this moment has to bring, or nothing when it isn't ours. */
  frame(now: number): number | undefined {
    if (now < this.due) return undefined;
    // a screen is never exactly at 60: one that is a little faster gets all of its frames
    this.due = Math.max(now, Math.min(this.due + FRAME, now + FRAME - 1));
    return this.elapsed(now);
  }

  /** The time since it was last asked for. */
  elapsed(now: number): number {
    const ms = now - this.last;
    this.last = now;
    return ms;
  }
}
