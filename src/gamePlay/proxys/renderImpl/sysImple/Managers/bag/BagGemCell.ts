/*
 * Shows a gem in the bag, using the same bouncing icon as the other cells.
 */
import { BagGemCellUI } from '#ui/cells/BagGemCellUI';
import type { BagGrid } from '../item/BagGrid.ts';
import { SItemTips } from '../tips/SItemTips.ts';
import { addBagIcon } from './BagCell.ts';
import type { GemEntry } from './bagTabs.ts';

/** Gems of one kind, with their level and stars. */
export class BagGemCell extends BagGemCellUI<GemEntry> {
  private icon!: BagGrid;

  override onAwake(): void {
    this.icon = addBagIcon(this.imgCtn);
    this.icon.showGemLev = false;
  }

  protected override showData({ tpl, data, noClick }: GemEntry): void {
    this.icon.info = data;
    // Set at each draw, to null as well, so that a cell which gets another entry doesn't keep the
    // click of the last one.
    this.icon.clickFunc = noClick ? SItemTips.showTips : null;
    this.lev.text = `${tpl.lev}级`;
    this.star.Star = tpl.star;
  }
}
