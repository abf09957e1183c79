/*
 * Writes a shop's name on a button and binds the image beside it to the red dot of that shop.
 */
import { ShopLineUI } from '#ui/cells/ShopLineUI';
import { RDBinder } from '../redDot/RDBinder.ts';
import { shopDot } from './ShopDots.ts';
import type { ShopEntry } from './ShopEntry.ts';

/** One of the shops of a tab. */
export class ShopLine extends ShopLineUI<ShopEntry> {
  protected override showData({ tpl }: ShopEntry): void {
    this.selectBtn.label = tpl.name;
    RDBinder.bindRD(this.imgTip, shopDot(tpl.id));
  }
}
