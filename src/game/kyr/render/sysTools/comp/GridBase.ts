import { Control, type Filter, type Touch } from '#engine';
import { MyFilters } from '#game/kyr/render/sysTools/MyFilters';
import type { RawItem } from '#game/resource/pattern/readItemTemplate';

/** Icons come by the dozen, and all of them are grey in the same way. */
let grey: Filter | undefined;

/** A cell that shows one thing, can be tapped, and is grey while somebody holds it locked. */
export abstract class GridBase<Info extends RawItem = RawItem> extends Control {
  /** Called with what it shows, instead of its own answer to a tap. */
  clickFunc: ((info: Info) => void) | null = null;

  private _info: Info | null = null;
  private _canOperate = false;
  private _isLocked = false;
  private lockers?: Set<object>;

  constructor(width = 124, height = 124, scale = 0.89) {
    super();
    this.size(width, height);
    this.scale = scale;
    this.canOperate = true;
  }

  /** Whoever changes the fields of what it shows calls `infoUpdate` afterwards. */
  get info(): Info | null {
    return this._info;
  }
  set info(info: Info | null) {
    if (info === this._info) return;
    this._info = info;
    this.infoUpdate();
  }

  /** Shows everything anew. */
  abstract infoUpdate(): void;

  get gridWidth(): number {
    return this.width;
  }
  get gridHeight(): number {
    return this.height;
  }

  /** Without it taps go to whatever lies behind. */
  get canOperate(): boolean {
    return this._canOperate;
  }
  set canOperate(can: boolean) {
    if (can === this._canOperate) return;
    this._canOperate = can;
    if (can) this.on('tap', this, this.clickHandler).on('doubletap', this, this.doubleClickHandler);
    else this.off('tap', this, this.clickHandler).off('doubletap', this, this.doubleClickHandler);
  }

  /** It stays locked as long as one of those who locked it does. */
  setLockState(lock: boolean, commander: object): void {
    if (!lock && !this.lockers) return;
    this.lockers ??= new Set();
    if (lock) this.lockers.add(commander);
    else this.lockers.delete(commander);
    this.isLocked = this.lockers.size > 0;
  }

  get isLocked(): boolean {
    return this._isLocked;
  }
  set isLocked(locked: boolean) {
    if (locked === this._isLocked) return;
    this._isLocked = locked;
    grey ??= MyFilters.getGreyMatrix();
    this.filters = locked ? [grey] : null;
  }

  protected clickHandler(_touch: Touch): void {}
  protected doubleClickHandler(_touch: Touch): void {}
}
