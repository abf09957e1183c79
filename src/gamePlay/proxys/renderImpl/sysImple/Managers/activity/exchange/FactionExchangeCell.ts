/*
 * Shows goods with their item, their costs and their limit. A tap on the button requests one of
 * them from the shop manager, unless tellShortage returns true for the costs, in which case
 * nothing is sent.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { FactionExchangeCellUI } from '#ui/cells/FactionExchangeCellUI';
import { SysRef } from '../../../SysRef.ts';
import { boughtText } from '../../shop/goodsLook.ts';
import { tellShortage } from '../../shop/money.ts';
import type { ShopGoods } from '../../shop/ShopEntry.ts';
import { isLimited, isSoldOut } from '../../shop/shopRules.ts';

const Text = { LIMIT: 1564, EXCHANGE: 1565, SOLD_OUT: 1566, UNLIMITED: 1583 } as const;

/** Goods with all that is asked for them. Its button exchanges once, without a question. */
export class FactionExchangeCell extends FactionExchangeCellUI<ShopGoods> {
  override onAwake(): void {
    this.btnExchange.on('tap', this, this.exchange);
  }

  private exchange(): void {
    // Read at the tap, so the goods that the cell holds at that moment are bought, even if it
    // showed others before.
    const goods = this.dataSource!;
    if (!tellShortage(goods.tpl.exChangeItemCost)) SysRef.shopManager.reqBuy(goods, 1);
  }

  protected override showData(goods: ShopGoods): void {
    this.ctn.dataSource = goods.item;
    this.listItem.array = goods.tpl.exChangeItemCost;
    this.labLimit.text = isLimited(goods.tpl)
      ? `${StrTools.toStr(Text.LIMIT)}(${boughtText(goods)})`
      : StrTools.toStr(Text.UNLIMITED);
    this.btnExchange.label = StrTools.toStr(isSoldOut(goods) ? Text.SOLD_OUT : Text.EXCHANGE);
    // Uses the same test as the label, so a button that says sold out is also disabled.
    this.btnExchange.disabled = isSoldOut(goods);
  }
}
