/*
 * Draws one head or figure in a list, gray and with a lock while it isn't unlocked, and marked
 * when in use.
 */
import { LookCellUI } from '#ui/cells/LookCellUI';
import type { LookEntry } from './lookEntries.ts';

/** A head or a figure to choose. */
export class LookCell extends LookCellUI<LookEntry> {
  protected override showData({ icon, unlocked, inUse }: LookEntry): void {
    this.icon.resID = icon;
    this.icon.gray = this.imgLock.visible = !unlocked;
    this.Imguse.visible = inUse;
  }
}
