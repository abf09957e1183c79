import { ManagerBase } from '../ManagerBase.ts';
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
  /** The window that it asks him to leave has been open since its chain began. */
  private wasInWindow = false;

  /** `cb` is what its chain was pushed with, and is called by the one that `isLast`. */
  constructor(
    readonly row: GuideTpl,
    readonly cb: () => void,
    private readonly isLast: boolean,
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

  /** While it waits for its turn. */
  lookAhead(): void {
    if (this.row.compName === 'btnClose' && this.isInWindow) this.wasInWindow = true;
  }

  /** The player has left by himself, as he can while a free step waits. */
  get hasLeft(): boolean {
    return this.wasInWindow && !this.isInWindow;
  }

  private get isInWindow(): boolean {
    return ManagerBase.getOpenedUI(this.row.uiName) !== undefined;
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
