import { banyuelibaogoumailibaoUI } from '#ui/banyuelibaogoumailibaoUI';
import { ManagerBase } from '../../ManagerBase.ts';
import { EconomySrv } from '../../recharge/EconomySrv.ts';
import { RechargeCoinIcon } from '../../recharge/RechargeCoinIcon.ts';
import type { ActivityDetailTpl } from '../tpl/ActivityDetailTpl.ts';

/** All that a half-month gift brings, and its price. */
export class HalfMonthBuyGiftPanel extends ManagerBase<banyuelibaogoumailibaoUI> {
  private row?: ActivityDetailTpl;

  constructor() {
    super(banyuelibaogoumailibaoUI, { free: true });
  }

  openPanel(row: ActivityDetailTpl): void {
    this.row = row;
    this.openMe();
  }

  override beforeOpen(): boolean {
    return this.row !== undefined;
  }

  override initPanel(): void {
    this.view.btnBuy.on('tap', this, () => {
      this.closeMe();
      EconomySrv.rechargeGoods(this.row!.rmbGift[0]!);
    });
  }

  override draw(): void {
    const { showRwd, rmbGift } = this.row!;
    this.view.listAllRwd.array = showRwd;
    RechargeCoinIcon.of(this.view.btnBuy).giftID = rmbGift[0]!;
  }
}
