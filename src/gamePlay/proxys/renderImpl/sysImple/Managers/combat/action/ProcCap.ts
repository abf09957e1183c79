import { battleClock } from '#engine';

/** Plans its part of an action from an offset on, and gives the offset at which that is over; both in ms from now. */
export type Step = (start: number) => number;

/** A step that waits for the signals of others, and then starts where the last of them ends. */
export class ProcCap {
  private readonly waiting: Set<number>;
  private due = 0;

  constructor(
    readonly step: Step,
    readonly signal: number,
    waitsFor: readonly number[],
  ) {
    this.waiting = new Set(waitsFor);
  }

  get ready(): boolean {
    return this.waiting.size === 0;
  }

  /** `due` is when the sender's part is over, on the battle clock. */
  receive(signal: number, due: number): void {
    if (this.waiting.delete(signal)) this.due = Math.max(this.due, due);
  }

  getMaxSigOffT(): number {
    return Math.max(0, this.due - battleClock.now);
  }
}
