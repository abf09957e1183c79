import type { WayToItem } from '#gamePlay/proxys/logicImpl/ItemTool';
import { PfApi } from '#pf/PfApi';
import { GetItemCellUI } from '#ui/cells/GetItemCellUI';
import { SysRef } from '../../../SysRef.ts';
import { GameAction } from '../GameAction.ts';

/** The ways to what is for sale, by their numbers: whether anybody sells the item now. */
const SALES: Readonly<Record<number, (itemId: number) => boolean>> = {
  16: (itemId) => SysRef.shopManager.sells(itemId),
  31: (itemId) => SysRef.rechargeFrame.sellerOf(itemId) !== undefined,
};

/** One way to get an item. A tap goes there, unless that is still closed, or has no such item now: then it says so. */
export class GetItemCell extends GetItemCellUI<WayToItem | null> {
  override onAwake(): void {
    this.on('tap', this, this.go);
  }

  protected override showData(way: WayToItem | null): void {
    this.visible = Boolean(way);
    if (!way) return;
    const isMissing = SALES[way.id]?.(way.itemId) === false;
    const reason = isMissing ? '目前没有出售' : SysRef.funcopenManager.sysAvailable(way.funid, false, true);
    this.textWay.text = way.desc;
    const { openDesc } = this;
    openDesc.visible = reason !== '';
    openDesc.text = reason;
    this.btnGoto.visible = !reason && PfApi.getMe().canPay();
  }

  private go(): void {
    const { id, itemId } = this.dataSource!;
    if (this.btnGoto.visible) GameAction.doAction(id, { itemId });
  }
}
