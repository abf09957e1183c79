/*
 * Previews what a reset gives back, asks the server for it on a tap, and closes without waiting
 * for the answer.
 */
import { zhuanshu4UI } from '#ui/zhuanshu4UI';
import { JewelCmd } from './JewelCmd.ts';
import { JewelPanel } from './JewelPanel.ts';
import { type Jewel, refundOf } from './jewelRules.ts';

/** Sets a treasure back to its start, for what it has cost. */
export class JewelResetTip extends JewelPanel<zhuanshu4UI> {
  constructor() {
    super(zhuanshu4UI);
  }

  override initPanel(): void {
    this.view.btnDone.on('tap', this, () => {
      this.ask(JewelCmd.REQ_RESET);
      this.closeMe();
    });
  }

  protected drawJewel(jewel: Jewel): void {
    this.view.btnDone.gray = !jewel.level;
    // Marked as gains, so that a CostItem writes ×5 instead of held/needed.
    this.view.listBack.array = refundOf(jewel).map((amount) => ({ ...amount, isGain: true }));
  }
}
