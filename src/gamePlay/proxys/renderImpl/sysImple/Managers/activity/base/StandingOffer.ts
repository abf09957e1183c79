import type { View } from '#engine';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { ActivityCmd } from '../ActivityCmd.ts';
import { ActivityImpl } from './ActivityImpl.ts';

/** A page of a frame that has no event's record: it is there by a rule of its own, and has messages of its own. */
export abstract class StandingOffer<Kind extends View> extends ActivityImpl<Kind> {
  /** Whether it is among the tabs. */
  protected abstract get isOffered(): boolean;

  override setUp(): this {
    this.listen([UINotice.FUNC_CONDITION_INITED, UINotice.PLAYER_LEVEL_CHANGE, ActivityCmd.RECORDS], this.refresh);
    return super.setUp();
  }

  /** Something of it has changed. When it is no longer offered, it closes with its frame. */
  override refresh(): void {
    this.open = this.isOffered;
    this.refreshTip();
    this.redraw();
  }
}
