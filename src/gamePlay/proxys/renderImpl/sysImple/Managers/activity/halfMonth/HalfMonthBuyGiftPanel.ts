/*
 * Shows everything one half-month gift contains and starts its payment. openPanel stores the row
 * before opening, since beforeOpen refuses without one. draw then reads that row and asks the
 * half-month manager whether the gift was bought, and the manager redraws the panel when new info
 * arrives.
 */
import { banyuelibaogoumailibaoUI } from '#ui/banyuelibaogoumailibaoUI';
import { SysRef } from '../../../SysRef.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { mayAsk } from '../../Others/onAgreed.ts';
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
    return this.row !== undefined && mayAsk();
  }

  override initPanel(): void {
    this.view.btnBuy.on('tap', this, () => {
      // The assertion holds because the panel can't open without a row.
      EconomySrv.rechargeGoods(this.row!.rmbGift[0]!);
      this.closeMe();
    });
  }

  override draw(): void {
    const { listAllRwd, btnBuy } = this.view;
    const { showRwd, rmbGift, subType } = this.row!;
    const hasGet = SysRef.halfMonthMan.giftOf(subType).balive;
    listAllRwd.array = showRwd;
    btnBuy.disabled = hasGet;
    Object.assign(RechargeCoinIcon.of(btnBuy), { hasGet, giftID: rmbGift[0] });
  }
}
