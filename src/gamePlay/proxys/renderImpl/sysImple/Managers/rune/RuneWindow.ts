/*
 * Keeps the shown rune current: a bag refresh swaps in what runeManager.latest gives for it, while
 * item and wealth updates only redraw. Each draw is handed on to renderInfo.
 */
import type { View } from '#engine';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { SysRef } from '../../SysRef.ts';
import { WearableTip } from '../card/WearableTip.ts';
import type { Rune } from './Rune.ts';
import { RuneCmd } from './RuneCmd.ts';

/** A window about one rune. */
export abstract class RuneWindow<Kind extends View> extends WearableTip<Kind, Rune> {
  override initManager(): void {
    this.follow(RuneCmd.BAG_REFRESH, (rune) => SysRef.runeManager.latest(rune));
    this.listen([ItemCmd.UPDATE_BAG_ITEM, ItemCmd.UPDATE_WEALTH], this.redraw);
  }

  override draw(): void {
    this.renderInfo();
  }
}
