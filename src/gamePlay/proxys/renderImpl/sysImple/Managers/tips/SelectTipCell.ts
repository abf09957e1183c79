import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { ItemKind } from '#game/resource/pattern/ItemKind';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { SelectTipCellUI } from '#ui/cells/SelectTipCellUI';

/** One of the things in a box. A box within the box can be looked into by a tap. */
export class SelectTipCell extends SelectTipCellUI<Item> {
  protected override showData(choice: Item): void {
    this.boxIcon.dataSource = choice;
    this.boxIcon.icon!.canOperate = ItemKind.isSelectItem(choice);
    this.labName.text = StrTools.getTrumWords(choice.baseInfo!.name, 4, '...', 5);
  }
}
