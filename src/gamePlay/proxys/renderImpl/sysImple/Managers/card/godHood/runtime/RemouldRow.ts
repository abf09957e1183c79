import { RemouldRowUI } from '#ui/cells/RemouldRowUI';
import type { Cost } from '../../../Others/runtime/CostBase.ts';
import type { Roll } from '../GodHood.ts';

/** One part of a godhood: its value with the price of a roll, or with the roll that waits. */
export class RemouldRow extends RemouldRowUI<{ rolls: readonly Roll[]; price: Cost }> {
  protected override showData({ rolls: [now, next], price }: { rolls: readonly Roll[]; price: Cost }): void {
    this.visible = now !== undefined;
    if (!now) return;
    this.boxNow.dataSource = now;
    if (next) this.boxNext.dataSource = next;
    this.next.visible = this.boxbutton.visible = next !== undefined;
    this.btnRemould.visible = this.boxCost.visible = !next;
    this.boxCost.setItem(price);
  }
}
