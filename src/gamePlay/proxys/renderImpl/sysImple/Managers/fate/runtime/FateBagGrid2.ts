/*
 * Shows a fate of the bag with a mark if it is new; a tap opens its tips as for the bag, and flags
 * what is only food as an item.
 */
import { FateBagGrid2UI } from '#ui/cells/FateBagGrid2UI';
import type { FateEntry } from '../FateEntry.ts';
import { FateTips, TipPos } from '../FateTips.ts';

/** A fate in the bag. */
export class FateBagGrid2 extends FateBagGrid2UI<FateEntry & { isNew: boolean }> {
  protected override showData(entry: FateEntry & { isNew: boolean }): void {
    this.showFate(entry);
    this.imgNew.visible = entry.isNew;
  }

  protected override tapped(): void {
    const entry = this.dataSource!;
    FateTips.getMe().open({ data: { ...entry, isItem: entry.tpl.isExpProp !== 0 }, pos: TipPos.BAG });
  }
}
