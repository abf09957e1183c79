/*
 * Offers two ways to pay for ending a slot's rest at once. `open4Reset` stores the slot before
 * opening, and both buttons meet in `pay`, which checks the means, sends the request for that slot
 * and closes the window.
 */
import { wangzuo4UI } from '#ui/wangzuo4UI';
import { ManagerBase } from '../ManagerBase.ts';
import { mayAsk } from '../Others/onAgreed.ts';
import { CoinType } from '../shop/CoinType.ts';
import { tellShortage } from '../shop/money.ts';
import { CrystalParam } from './crystalRules.ts';
import { LevCrystalCmd, PayWith } from './LevCrystalCmd.ts';

/** Ends the rest of a slot, for an item or for a currency. */
export class LCSlotCDPanel extends ManagerBase<wangzuo4UI> {
  private index = 0;

  constructor() {
    super(wangzuo4UI, { free: true });
  }

  open4Reset(slotIndex: number): void {
    this.index = slotIndex;
    this.openMe();
  }

  override beforeOpen(): boolean {
    return mayAsk();
  }

  override initPanel(): void {
    const { view } = this;
    view.imgItem.resID = CoinType.getItemIcon(this.getGpV(CrystalParam.RESET_ITEM));
    view.imgRes.resID = CoinType.getCoinResId(this.getGpV(CrystalParam.RESET_COIN));
    view.btnItemRefresh.label = `${this.getGpV(CrystalParam.RESET_ITEMS)} 刷新`;
    view.btnResRefresh.label = `${this.getGpV(CrystalParam.RESET_COINS)} 刷新`;
    const { RESET_ITEM, RESET_ITEMS, RESET_COIN, RESET_COINS } = CrystalParam;
    // The keys of the parameters are passed, not their values; `pay` looks these up at the tap.
    // Item and amount must come from the same pair, or the check would weigh the wrong price.
    view.btnItemRefresh.on('tap', this, () => this.pay(PayWith.ITEM, RESET_ITEM, RESET_ITEMS));
    view.btnResRefresh.on('tap', this, () => this.pay(PayWith.COIN, RESET_COIN, RESET_COINS));
  }

  /** By the parameters that say with what, and how much of it. */
  private pay(fromType: number, what: number, count: number): void {
    // A shortage ends it here: nothing is sent and the window stays open, so the other way of
    // paying can still be chosen.
    if (tellShortage([{ type: this.getGpV(what), value: this.getGpV(count) }])) return;
    this.request(LevCrystalCmd.REQ_RESET_SLOT_CD, { fromType, index: this.index }, LevCrystalCmd.RET_OPER);
    this.closeMe();
  }
}
