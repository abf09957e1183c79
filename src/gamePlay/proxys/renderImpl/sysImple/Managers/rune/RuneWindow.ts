import type { View } from '#engine';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { TipsBase } from '../Others/TipsBase.ts';
import type { Rune } from './Rune.ts';
import { RuneCmd } from './RuneCmd.ts';

/** A window about one rune. It follows that rune, and closes when it is gone. */
export abstract class RuneWindow<Kind extends View> extends TipsBase<Kind, Rune> {
  override initManager(): void {
    this.listen(RuneCmd.CHANGE_BAG, ({ changed, isadd }) => {
      if (this.isOpenOrComing && !isadd && changed.some(({ onlyid }) => onlyid === this._info.onlyid)) this.closeMe();
    });
    this.listen([ItemCmd.UPDATE_BAG_ITEM, ItemCmd.UPDATE_WEALTH], this.redraw);
  }

  override draw(): void {
    this.renderInfo();
  }

  /** The server has changed a rune. */
  refresh(rune: Rune): void {
    if (rune.onlyid === this._info?.onlyid) this.renew(rune);
  }
}
