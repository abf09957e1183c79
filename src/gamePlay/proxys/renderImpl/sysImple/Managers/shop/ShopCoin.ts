import { ShopCoinUI } from '#ui/cells/ShopCoinUI';
import { bindBalance } from './money.ts';

/** A further balance of a shop. */
export class ShopCoin extends ShopCoinUI<number> {
  protected override showData(id: number): void {
    bindBalance(this.imgWealth, this.labWealth, id);
  }
}
