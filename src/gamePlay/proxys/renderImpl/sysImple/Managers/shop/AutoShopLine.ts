import { AutoShopLineUI } from '#ui/cells/AutoShopLineUI';
import { showWare } from './goodsLook.ts';
import type { ShopTpl } from './tpl/ShopTpl.ts';

/** Goods that may be chosen for automatic buying. */
export class AutoShopLine extends AutoShopLineUI<ShopTpl> {
  protected override showData(tpl: ShopTpl): void {
    showWare(this, tpl);
    this.labName.text = tpl.itemName;
  }
}
