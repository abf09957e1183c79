import { GuideProg } from './GuideProg.ts';
import type { GuideTpl } from './GuideTpl.ts';

const SYSTEM_GUIDE = 2;

/** A row in the tutorial's queue. */
export class Guide {
  /** Its step, while that runs. */
  curProg?: GuideProg;
  /** It has ended, in whichever way. */
  finished = false;
  private begun = false;

  /** `cb` is what its chain was pushed with, and is called by the one that `isLast`. */
  constructor(
    readonly row: GuideTpl,
    readonly cb: () => void,
    readonly isLast: boolean,
  ) {}

  get guideID(): number {
    return this.row.guideID;
  }

  get isSysGuide(): boolean {
    return this.row.guideType === SYSTEM_GUIDE;
  }

  /** Its row, until the step has begun. */
  get progs(): GuideTpl[] {
    return this.begun ? [] : [this.row];
  }

  /** The player has done what it asked. */
  get isDone(): boolean {
    return this.begun && (this.curProg?.finished ?? true);
  }

  checkProg(): void {
    if (!this.begun) {
      this.begun = true;
      this.curProg = new GuideProg(this);
    }
    if (!this.curProg) this.terminate();
    else if (this.curProg.finished) this.curProg = undefined;
    else this.curProg.checkExe();
  }

  /** Ends it. The rest of its chain still runs. */
  terminate(): void {
    if (this.finished) return;
    this.drop();
    if (this.isLast) this.cb();
  }

  /** Ends it without telling anybody. */
  drop(): void {
    this.finished = true;
    this.curProg?.cleanUp();
  }
}
