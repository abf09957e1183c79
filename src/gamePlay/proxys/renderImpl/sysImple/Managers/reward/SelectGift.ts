import type { TableItem } from '#game/resource/pattern/itemLists';
import { SelectGiftUI } from '#ui/cells/SelectGiftUI';

/** A place for one of several items: `val` is the position of the chosen one, below 0 while there is none. */
interface Choice {
  val: number;
  rwds: readonly TableItem[];
}

export class SelectGift extends SelectGiftUI<Choice> {
  protected override showData({ val, rwds }: Choice): void {
    const item = rwds[val];
    this.add.visible = rwds.length > 0;
    this.change.visible = item !== undefined;
    this.ctn.dataSource = item;
    this.labName.text = item?.baseInfo.name ?? '';
  }
}
