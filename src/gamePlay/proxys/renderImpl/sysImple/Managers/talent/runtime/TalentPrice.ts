/*
 * Shows up to two items of a price; the box of a missing one is hidden and keeps its former item,
 * as setItem is skipped.
 */
import type { TableItem } from '#game/resource/pattern/itemLists';
import { TalentPriceUI } from '#ui/cells/TalentPriceUI';

/** The one or two items that a star takes. */
export class TalentPrice extends TalentPriceUI<readonly TableItem[]> {
  protected override showData([first, second]: readonly TableItem[]): void {
    this.boxCost1.visible = first !== undefined;
    this.boxCost2.visible = second !== undefined;
    if (first) this.boxCost1.setItem(first);
    if (second) this.boxCost2.setItem(second);
  }
}
