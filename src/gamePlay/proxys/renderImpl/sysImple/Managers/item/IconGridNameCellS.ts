/*
 * Changes only the scale index that the inherited showData passes to UITools.refreshIcon.
 */
import { IconGridNameCellL } from './IconGridNameCellL.ts';

/** The same, smaller. */
export class IconGridNameCellS extends IconGridNameCellL {
  protected override get scaleIndex(): number {
    return 3;
  }
}
