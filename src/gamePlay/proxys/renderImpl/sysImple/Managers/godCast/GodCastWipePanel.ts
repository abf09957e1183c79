/*
 * Shows the rewards of a sweep and how many sweeps are left, and runs the callback it was opened
 * with when the button is tapped. The panel then closes itself.
 */
import type { TableItem } from '#game/resource/pattern/itemLists';
import { guanfuxuanshang2UI } from '#ui/guanfuxuanshang2UI';
import { TipsBase } from '../Others/TipsBase.ts';
import { GodCastCmd } from './GodCastCmd.ts';

interface Sweep {
  rwd: readonly TableItem[];
  /** How many are left. */
  cnt: number;
  sweep(): void;
}

/** What the sweep of a stage gives. */
export class GodCastWipePanel extends TipsBase<guanfuxuanshang2UI, Sweep> {
  constructor() {
    super(guanfuxuanshang2UI, { single: false });
  }

  /** Midnight may bring new ones. */
  override initManager(): void {
    // Only the count comes from the message; the rewards and the callback stay those of the
    // opening.
    this.listen(GodCastCmd.MSG_INFO, ({ swept }) => void this.renew({ ...this._info, cnt: swept }));
  }

  override initPanel(): void {
    this.view.labTip.text = '';
    this.view.btnSweep.on('tap', this, () => {
      this._info.sweep();
      this.closeMe();
    });
  }

  override renderInfo(): void {
    const { view } = this;
    const { rwd, cnt } = this._info;
    view.listItem.array = rwd;
    view.labCnt.text = cnt;
    view.imgTip.visible = cnt > 0;
    // At zero the button is blocked and its tip hidden.
    view.btnSweep.disabled = cnt <= 0;
  }
}
