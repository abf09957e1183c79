/*
 * Holds a gem row and a callback from showPanel until the player answers. The drawing reads that
 * row for its text and its returned items; confirming closes the window and then runs the
 * callback, cancelling only closes it.
 */
import type { GemTpl } from '#game/resource/pattern/GemTpl';
import { baoshi8UI } from '#ui/baoshi8UI';
import { ManagerBase } from '../ManagerBase.ts';

/** Asks before a gem is reset, and shows what comes back. */
export class GemResetPanel extends ManagerBase<baoshi8UI> {
  private gem!: GemTpl;
  private onConfirm!: () => void;

  constructor() {
    super(baoshi8UI, { free: true });
  }

  showPanel(gem: GemTpl, onConfirm: () => void): void {
    this.gem = gem;
    this.onConfirm = onConfirm;
    this.openMe();
  }

  override initPanel(): void {
    this.view.btnCancel.on('tap', this, this.closeMe);
    this.view.btnSure.on('tap', this, () => {
      this.closeMe();
      this.onConfirm();
    });
  }

  override draw(): void {
    const { awakening, backItems } = this.gem;
    this.view.labDesc.text = awakening ? '重置到1星，100%返还消耗材料' : '重置到1星1级，100%返还消耗材料';
    // Copies go to the list, so nothing written on a cell's record reaches the gem row.
    this.view.listItem.array = backItems.map((item) => ({ ...item }));
  }
}
