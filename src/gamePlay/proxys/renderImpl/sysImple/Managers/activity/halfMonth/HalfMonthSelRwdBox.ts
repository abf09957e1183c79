/*
 * One option in the choice panel's list. A tap hands the item to the `choose` callback that came
 * with the data; the cell keeps no choice itself, so the panel must redraw to move the mark.
 */
import { ItemTpl } from '#game/resource/pattern/ItemTpl';
import type { TableItem } from '#game/resource/pattern/itemLists';
import { HalfMonthSelRwdBoxUI } from '#ui/cells/HalfMonthSelRwdBoxUI';
import { SItemTips } from '../../tips/SItemTips.ts';

interface Option {
  item: TableItem;
  isChosen: boolean;
  choose(item: TableItem): void;
}

/** A reward that can be chosen. Who holds it is shown its tip. */
export class HalfMonthSelRwdBox extends HalfMonthSelRwdBoxUI<Option> {
  override onAwake(): void {
    this.mouseEnabled = true;
    // Bound once, so it reads dataSource at the tap to get the option shown then.
    this.on('tap', this, () => this.dataSource!.choose(this.dataSource!.item));
    this.on('hold', this, () => SItemTips.showTips(this.dataSource!.item));
  }

  protected override showData({ item, isChosen }: Option): void {
    this.imgIcon.dataSource = item;
    this.labName.text = ItemTpl.get(item.dwBaseId)?.name ?? '';
    this.select.visible = isChosen;
  }
}
