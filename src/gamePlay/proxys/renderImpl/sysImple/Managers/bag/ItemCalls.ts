import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { CoinType } from '../shop/CoinType.ts';
import { itemsShown, wealthShown } from './amounts.ts';

/** What a change of the bag is told with: as the data model calls it, and as features hear it. */
interface BagChange {
  dwBaseId: number;
  item?: Item;
  oldItem?: Item;
}

/** Makes three calls of all that the data model says about the player's things: one for the bag, for what is worn, for currencies. */
export class ItemCalls extends ManagerBase {
  override initManager(): void {
    this.listen(UINotice.UI_INIT_EQUIPMENT, () => this.wornChanged(ItemCmd.SUB_INIT));
    this.listen(UINotice.UI_TAKE_OFF_ITEM, ({ item }) => this.wornChanged(ItemCmd.SUB_TAKE_OFF, item));
    this.listen(UINotice.UI_EQUIP_ITEM, ({ item }) => {
      this.wornChanged(ItemCmd.SUB_TAKE_ON, item);
      SysRef.bagManager.closeMe();
    });
    this.listen(UINotice.PROPS_INIT_BACK, this.bagFilled);
    this.listen(UINotice.PROPS_ADD_BACK, ({ item, oldItem }) =>
      this.bagChanged(ItemCmd.SUB_ADD_OR_UPDATE, { dwBaseId: item.dwBaseId, item, oldItem }),
    );
    this.listen(UINotice.PROPS_DELETE_BACK, (change) => this.bagChanged(ItemCmd.SUB_DELETE, change));
    this.listen(UINotice.UPDATE_WEALTH, ({ type }) => this.wealthChanged(type));
    this.listen(UINotice.MASTER_BASE_ATTRI_CHANGE, () => this.wealthChanged());
  }

  private bagFilled(): void {
    itemsShown.changed();
    this.sendCall(ItemCmd.UPDATE_BAG_ITEM, { type: ItemCmd.SUB_INIT, tplID: -1 });
  }

  private bagChanged(type: string, { dwBaseId, item: opItem, oldItem }: BagChange): void {
    itemsShown.changed(dwBaseId);
    this.sendCall(ItemCmd.UPDATE_BAG_ITEM, { type, tplID: dwBaseId, opItem, oldItem });
  }

  private wornChanged(type: string, opItem?: Item): void {
    this.sendCall(ItemCmd.UPDATE_EQUIP_ITEM, { type, opItem });
  }

  private wealthChanged(type?: number): void {
    wealthShown.changed(type);
    this.sendCall(ItemCmd.UPDATE_WEALTH, { type: type ?? CoinType.ALL });
  }
}
