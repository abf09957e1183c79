import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { QueryTools } from '#gamePlay/proxys/logicImpl/QueryTools';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { ItemNumCellUI } from '#ui/cells/ItemNumCellUI';
import { SItemTips } from '../../tips/SItemTips.ts';

/** An item with how many of it the player has: "icon", "num", and "add" where more can be had. */
export class ItemNumCell extends ItemNumCellUI<Item | null> {
  override onAwake(): void {
    this.on('tap', this, this.showTip);
  }

  protected override showData(item: Item | null): void {
    this.visible = Boolean(item);
    if (!item) return;
    QueryTools.readItemTemplate(item);
    this.icon.resID = String(item.baseInfo!.icon);
    this.refreshNum(item.dwCount);
  }

  /** Shows a count, or what the bag holds. Call it when that has changed. */
  refreshNum(count = -1): void {
    const item = this.dataSource;
    if (!item) return;
    const held = count === -1 ? (MyLogicData.data?.bag.getItemCountByBaseId(item.dwBaseId) ?? 0) : count;
    this.num.text = StrTools.getCurrencyStr(held);
  }

  private showTip(): void {
    SItemTips.showTips(this.dataSource!);
  }
}
