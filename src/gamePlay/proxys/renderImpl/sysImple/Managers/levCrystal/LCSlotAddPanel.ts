import { kaiqitishiUI } from '#ui/kaiqitishiUI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { CoinType } from '../shop/CoinType.ts';
import { LevCrystalCmd, PayWith } from './LevCrystalCmd.ts';

/** The next slot, for items or for a currency. */
export class LCSlotAddPanel extends ManagerBase<kaiqitishiUI> {
  constructor() {
    super(kaiqitishiUI, { free: true });
  }

  /** With each slot the price rises. */
  override initManager(): void {
    this.listen(LevCrystalCmd.CRYSTAL_REFRESH, this.redraw);
  }

  override initPanel(): void {
    const { view } = this;
    const { slotItemId, slotResType } = SysRef.levCrystalManager;
    view.imgItem.resID = CoinType.getItemIcon(slotItemId);
    view.imgRes.resID = CoinType.getCoinResId(slotResType);
    view.btnByItem.on('tap', this, () => this.pay(PayWith.ITEM));
    view.btnByRes.on('tap', this, () => this.pay(PayWith.COIN));
  }

  override draw(): void {
    const { view } = this;
    const crystal = SysRef.levCrystalManager;
    const [items, coins] = [crystal.getSlotItemReqNum(), crystal.getSlotResReqNum()];
    // another price is another wish
    if (view.btnByItem.label !== `开启 ${items}`) for (const one of [view.btnByItem, view.btnByRes]) one.renew();
    view.labItemNum.text = items;
    view.labResNum.text = coins;
    view.btnByItem.label = `开启 ${items}`;
    view.btnByRes.label = `开启 ${coins}`;
  }

  private pay(fromType: number): void {
    // the one after a slot that is being bought costs more than the window says
    if (this.isOnItsWay(LevCrystalCmd.REQ_OPEN_SLOT)) return;
    this.request(LevCrystalCmd.REQ_OPEN_SLOT, { fromType }, LevCrystalCmd.RET_OPER);
    this.closeMe();
  }
}
