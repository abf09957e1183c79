import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { SaveDataEnum } from '#game/kyr/login/SavedData';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { shop3UI } from '#ui/shop3UI';
import { SysRef } from '../../SysRef.ts';
import { heldOf } from '../item/holdings.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { AutoBuyOpt, ShopCmd, ShopID } from './ShopCmd.ts';
import { buyableOf } from './shopRules.ts';
import { ShopTpl } from './tpl/ShopTpl.ts';

/** The choice of the goods that the mystery shop buys whenever a refresh brings them. */
export class AutoShopPanel extends ManagerBase<shop3UI> {
  private chosen = new Set<number>();

  constructor() {
    super(shop3UI, { standsAlone: true, free: true });
  }

  getAutoArr(): readonly number[] {
    return (LoginInfo.savedData.getSaveData(SaveDataEnum.AUTO_SHOP_SETS) as number[] | null) ?? [];
  }

  /** Buys one each of the chosen goods that the server has left on the shelves. */
  checkBuyGoods(): void {
    const shops = SysRef.shopManager;
    const chosen = this.getAutoArr();
    for (const goods of shops.getGoodsArr(ShopID.MYTH)) {
      if (chosen.includes(goods.tpl.id) && buyableOf(goods, heldOf) > 0) shops.reqBuy(goods, 1);
    }
  }

  override initPanel(): void {
    const { listGoods, btnConfirm, btnCancel } = this.view;
    listGoods.renderHandler = (line, index) => {
      const { id } = listGoods.array[index]!;
      line.imgSelected.visible = this.chosen.has(id);
      line.off('tap', this).on('tap', this, () => this.toggle(id));
    };
    btnConfirm.on('tap', this, this.confirm);
    btnCancel.on('tap', this, this.closeMe);
  }

  override preOpen(): void {
    this.chosen = new Set(this.getAutoArr());
    // no refresh brings what is for a later level
    this.view.listGoods.array = ShopTpl.where({ typeID: ShopID.MYTH }).filter(
      ({ reqLev }) => MyLogicData.getLevel() >= reqLev,
    );
  }

  private toggle(id: number): void {
    if (!this.chosen.delete(id)) this.chosen.add(id);
    this.view.listGoods.refresh();
  }

  private confirm(): void {
    LoginInfo.savedData.changeData([{ type: SaveDataEnum.AUTO_SHOP_SETS, data: [...this.chosen] }]);
    this.tellChoice();
    this.closeMe();
  }

  /** The server buys as well, by what it has last been told. */
  tellChoice(): void {
    const items = [...this.getAutoArr()];
    SysRef.sendRpcNotice(ShopCmd.REQ_BUY_AUTOSHOP, { type: ShopID.MYTH, items, do_type: AutoBuyOpt.CHOOSE });
  }
}
