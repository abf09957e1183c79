/*
 * Draws one cell of the vassal list from a `VassalSlot`: a vassal with his head, or an empty
 * place, which may be locked.
 */
import type { pbCretSimpleInfo, stLordAndSlave } from '#game/kyr/netconnection/command';
import { DilaoCellUI } from '#ui/cells/DilaoCellUI';
import { FeatureTool } from '../feature/FeatureTool.ts';

export interface VassalSlot {
  /** Never with a vassal in it. */
  lock: boolean;
  /** What opens it. */
  desc: string;
  selected: boolean;
  vassal?: stLordAndSlave;
  role?: pbCretSimpleInfo;
}

export class DilaoCell extends DilaoCellUI<VassalSlot> {
  protected override showData({ lock, desc, selected, vassal, role }: VassalSlot): void {
    this.imgSelected.visible = selected;
    // Lit while tribute waits to be collected; without a vassal the length is undefined, which
    // counts as false.
    this.tip.visible = Boolean(vassal?.lordIncome.length);
    this.head.visible = this.sign.visible = vassal !== undefined;
    // `role` is looked up apart from the vassal and may be missing.
    if (vassal) this.head.resID = FeatureTool.getIcon(role?.headId);
    this.noPet.visible = !vassal;
    this.imgLock.visible = this.tipLock.visible = lock;
    this.tipLock.text = desc;
  }
}
