/*
 * Marks the chosen section by passing the cell's selection on to its button.
 */
import { type Button, List, type Sprite } from '#engine';

/** The sections of all servers. */
export class SrvSecList extends List {
  protected override changeCellState(cell: Sprite, selected: boolean): void {
    cell.getChild<Button>('btnSrvSec')!.selected = selected;
  }
}
