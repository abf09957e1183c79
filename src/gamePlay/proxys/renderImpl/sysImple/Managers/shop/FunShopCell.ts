/*
 * Shows goods with the progress they require, and passes a tap on the buy button to GoodTips,
 * which checks stock and money. The button is disabled while the goods are locked or sold out.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { FunShopCellUI } from '#ui/cells/FunShopCellUI';
import { RDBinder } from '../redDot/RDBinder.ts';
import { GoodTips } from './GoodTips.ts';
import { showGoods } from './goodsLook.ts';
import { nameOf } from './money.ts';
import { isUnlocked } from './progress.ts';
import { goodsDot } from './ShopDots.ts';
import type { ShopGoods } from './ShopEntry.ts';
import { isSoldOut } from './shopRules.ts';

/** Goods that unlock with the progress in a game mode. */
export class FunShopCell extends FunShopCellUI<ShopGoods> {
  override onAwake(): void {
    this.btnBuy.on('tap', this, () => GoodTips.getMe().offer(this.dataSource!));
  }

  protected override showData(goods: ShopGoods): void {
    const { tpl } = goods;
    showGoods(this, goods);
    this.labName.text = nameOf(tpl.itemID);
    // The required number is filled into the text, so a funReqNum of 20 appears as 20; goods
    // without funReqDesc get an empty line.
    this.labCondi.text = tpl.funReqDesc ? StrTools.toStr(tpl.funReqDesc, [tpl.funReqNum]) : '';
    this.btnBuy.disabled = !isUnlocked(tpl) || isSoldOut(goods);
    RDBinder.bindRD(this.imgTip, goodsDot(tpl.id));
  }
}
