/*
 * Draws one escort slot, with the add mark showing where the entry is missing or marked `hide`.
 */
import { CBFmtBoxUI } from '#ui/cells/CBFmtBoxUI';
import type { GridEntry } from '../../../teamArena/FmtGrid.ts';

/** A place in a convoy's escort. */
export class CBFmtBox extends CBFmtBoxUI {
  protected override showData(entry: GridEntry): void {
    super.showData(entry);
    this.add.visible = !entry || 'hide' in entry;
  }
}
