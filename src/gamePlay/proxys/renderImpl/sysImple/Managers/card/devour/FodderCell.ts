import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { FodderCellUI } from '#ui/cells/FodderCellUI';

interface Pickable {
  item: Item;
  picked: boolean;
  toggle(): void;
}

/** Something that a tap picks to be used up, or puts back. */
export class FodderCell extends FodderCellUI<Pickable> {
  override onAwake(): void {
    this.on('tap', this, () => this.dataSource?.toggle());
  }

  protected override showData({ item, picked }: Pickable): void {
    this.ctn.dataSource = item;
    this.labName.text = item.baseInfo!.name;
    this.select.visible = picked;
  }
}
