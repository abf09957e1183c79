import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { daojugoumaiUI } from '#ui/daojugoumaiUI';
import { SysRef } from '../../SysRef.ts';
import { heldOf } from '../item/holdings.ts';
import { TipsBase } from '../Others/TipsBase.ts';
import { SItemTips } from '../tips/SItemTips.ts';
import { CoinType } from './CoinType.ts';
import { boughtText, showWare } from './goodsLook.ts';
import { nameOf, showMoney, tellTooFew } from './money.ts';
import { ShopCmd } from './ShopCmd.ts';
import type { ShopEntry, ShopGoods, ShopView } from './ShopEntry.ts';
import { buyableOf, isLimited, isSoldOut, priceOf } from './shopRules.ts';

const Text = { SOLD_OUT: 181, FREE: 1291 };

/**
 * Asks how many of some goods are to be bought.
 *
 *     GoodTips.getMe().openByID(this.getGpV(TICKET_GOODS), () => this.challenge());
 */
export class GoodTips extends TipsBase<daojugoumaiUI, ShopGoods> implements ShopView {
  private count = 0;

  constructor() {
    super(daojugoumaiUI);
  }

  override initManager(): void {
    SysRef.shopManager.addView(this);
    this.listen([ItemCmd.UPDATE_WEALTH, ItemCmd.UPDATE_BAG_ITEM], this.redraw);
  }

  /** For a feature that sells goods by itself. `callback` is called once they have been bought. */
  openByID(goodsId: number, callback?: () => void): void {
    const goods = SysRef.shopManager.getGoodsData(goodsId);
    if (!goods) return;
    // whoever has just bought what he lacked goes on with that
    const place = { type: goods.tpl.typeID, site: goods.index };
    if (!SysRef.shopManager.isOnItsWay(ShopCmd.REQ_BUY_ITEM, place)) this.openIfBuyable(goods, tellTooFew, callback);
  }

  /** For a tap on a shelf. Who can't pay is told so, and shown where to get more. */
  offer(goods: ShopGoods): void {
    this.openIfBuyable(goods, (money) => {
      tellTooFew(money);
      SItemTips.showTips({ dwBaseId: CoinType.isCoin(money) ? CoinType.getCoinItem(money) : money });
    });
  }

  private openIfBuyable(goods: ShopGoods, isShortOf: (money: number) => void, callback?: () => void): void {
    if (isSoldOut(goods)) SendMsgTools.msgByID(Text.SOLD_OUT);
    else if (!buyableOf(goods, heldOf)) isShortOf(priceOf(goods.tpl)[0]);
    else {
      goods.fun = callback;
      this.open(goods);
    }
  }

  /** It goes on with goods that still stand where they stood; for any others the price that it shows would be wrong. */
  checkUpdateInfo({ tpl, indexDic }: ShopEntry): void {
    if (this._info?.tpl.typeID !== tpl.id) return;
    const goods = indexDic[this._info.index];
    if (goods?.tpl.id !== this._info.tpl.id) this.closeMe();
    else {
      goods.fun = this._info.fun;
      this._info = goods;
      this.redraw();
    }
  }

  /** Who has opened it again before his purchase was told may have bought the last one. */
  checkUpdateGoods(goods: ShopGoods): void {
    if (goods === this._info && isSoldOut(goods)) this.closeMe();
    else this.redraw();
  }

  override initPanel(): void {
    const { btnMin, btnReduce, btnAdd, btnMax, btnBuy } = this.view;
    btnMin.on('tap', this, () => this.choose(1));
    btnReduce.on('tap', this, () => this.choose(this.count - 1));
    btnAdd.on('tap', this, () => this.choose(this.count + 1));
    btnMax.on('tap', this, () => this.choose(Number.POSITIVE_INFINITY));
    btnBuy.on('tap', this, () => {
      SysRef.shopManager.reqBuy(this._info, this.count);
      this.closeMe();
    });
  }

  override renderInfo(): void {
    this.choose(1);
  }

  override draw(): void {
    const { view, _info: goods } = this;
    const { tpl } = goods;
    showWare(view, tpl);
    view.labName.text = nameOf(tpl.itemID);
    view.boxLimit.visible = isLimited(tpl);
    view.labLimit.text = boughtText(goods);
    view.labHasCnt.text = StrTools.getCurrencyStr(heldOf(tpl.itemID));
    this.choose(this.count);
  }

  override afterClose(): void {
    this._info.fun = undefined;
  }

  private choose(count: number): void {
    const { view, _info: goods } = this;
    const [money, amount] = priceOf(goods.tpl);
    this.count = Math.max(1, Math.min(count, buyableOf(goods, heldOf)));
    view.labNum.text = String(this.count);
    view.imgCostType.visible = amount > 0;
    showMoney(view.imgCostType, money);
    view.labCost.text = amount ? StrTools.heldOf(heldOf(money), this.count * amount) : StrTools.toStr(Text.FREE);
  }
}
