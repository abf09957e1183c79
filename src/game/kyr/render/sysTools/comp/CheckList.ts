import { List, type Sprite } from '#engine';

/** A list whose cells have a box to tick, "selectBtn". */
export class CheckList extends List {
  protected override changeCellState(cell: Sprite, selected: boolean, index: number): void {
    super.changeCellState(cell, selected, index);
    const box = cell.getChild('selectBtn');
    if (box && 'selected' in box) box.selected = selected;
  }
}
