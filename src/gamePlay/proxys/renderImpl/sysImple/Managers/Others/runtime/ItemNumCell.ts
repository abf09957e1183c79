import { Box, type Label } from '#engine';
import type { IconApe } from '#game/kyr/render/sysTools/comp/IconApe';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { QueryTools } from '#gamePlay/proxys/logicImpl/QueryTools';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { IconGrid } from '#gamePlay/proxys/renderImpl/sysImple/Managers/item/IconGrid';

/** An item with how many of it the player has: "icon", "num", and "add" where more can be had. */
export class ItemNumCell extends Box {
  private item?: Item;

  override set dataSource(item: Item | null) {
    this.visible = Boolean(item);
    if (!item) return;
    QueryTools.readItemTemplate(item);
    this.item = item;
    this.on('tap', this, this.showTip);
    this.getChild<IconApe>('icon')!.resID = String(item.baseInfo!.icon);
    this.refreshNum(item.dwCount);
  }

  /** Shows a count, or what the bag holds. Call it when that has changed. */
  refreshNum(count = -1): void {
    const { item } = this;
    if (!item) return;
    const held = count === -1 ? (MyLogicData.data?.bag.getItemCountByBaseId(item.dwBaseId) ?? 0) : count;
    this.getChild<Label>('num')!.text = StrTools.getCurrencyStr(held);
  }

  private showTip(): void {
    IconGrid.showTips(this.item!, false);
  }
}
