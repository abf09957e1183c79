/*
 * Draws one item for sale from its row in `ShopTpl` and starts the purchase. The data brings only
 * the index, whether it is sold, and a `buy` callback; name, price and currency come from the row.
 * A tap first checks that the player has enough, then passes `buy` on to `ReChargeUtils.spend`.
 */
import type { stRsGoods } from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { HExpdGoodsCellUI } from '#ui/cells/HExpdGoodsCellUI';
import { ReChargeUtils } from '../../recharge/ReChargeUtils.ts';
import { CoinType } from '../../shop/CoinType.ts';
import { tellShortage } from '../../shop/money.ts';
import { ShopTpl } from '../../shop/tpl/ShopTpl.ts';

const PRICE_COLOR = { onGold: '#201a16', onGrey: '#f4f4f4' };

/** Goods by the wayside. Whoever shows them says how they are bought; without `buy` they can't be, for now. */
interface WaysideGoods extends stRsGoods {
  buy?(): void;
}

export class HExpdGoodsCell extends HExpdGoodsCellUI<WaysideGoods> {
  override onAwake(): void {
    this.btnBuy.on('tap', this, () => {
      // `buy` is taken off its object and passed on as a bare function, so whoever supplies it
      // must not rely on `this`.
      const { nIndex, buy } = this.dataSource!;
      const { itemName, itemNum, moneyType, price } = ShopTpl.get(nIndex)!;
      const goods = itemNum > 1 ? `${itemName}×${itemNum}` : itemName;
      if (buy && !tellShortage([{ type: moneyType, value: price }])) ReChargeUtils.spend(moneyType, price, goods, buy);
    });
  }

  protected override showData({ nIndex, bBuy, buy }: WaysideGoods): void {
    const row = ShopTpl.get(nIndex);
    // A cell whose index has no row is hidden, so its button can't be tapped and the lookup in the
    // tap handler may count on a row.
    this.visible = row !== null;
    if (!row) return;
    this.imgBg.dataSource = { dwBaseId: row.itemID, dwCount: row.itemNum };
    this.imgBg.gray = this.imgSold.visible = bBuy;
    this.labCost.text = StrTools.getCurrencyStr(row.price);
    this.imgCost.skin = CoinType.getCoinIcon(row.moneyType);
    this.labDis.text = row.discntDesc;
    this.imgDis.visible = row.discntDesc !== '' && row.discntDesc !== '0';
    // This must be set before the colour of the price, which is read from `disabled`.
    this.btnBuy.disabled = bBuy || !buy;
    this.labCost.color = this.btnBuy.disabled ? PRICE_COLOR.onGrey : PRICE_COLOR.onGold;
  }
}
