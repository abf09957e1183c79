import type { View } from '#engine';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { TipsBase } from '../Others/TipsBase.ts';
import { TalentCmd } from './TalentCmd.ts';

/** A tip that follows the talent that it shows, and what the bag has for it. */
export abstract class TalentTip<Kind extends View, Info> extends TipsBase<Kind, Info> {
  override initManager(): void {
    this.listen([TalentCmd.RET_UP_STAR, TalentCmd.RET_UP_LEVEL, ItemCmd.UPDATE_BAG_ITEM], this.redraw);
  }

  override draw(): void {
    this.renderInfo();
    this.refreshCloseTip();
  }
}
