import { Label, List, type Sprite } from '#engine';
import { FontColor } from './script/FontColor.ts';

/** A list whose selected cell also shows its texts "lab0" and "lab1" in another colour. */
export class SelectList extends List {
  protected override changeCellState(cell: Sprite, selected: boolean, index: number): void {
    const mark = cell.getChild('selectBox');
    if (!mark) return;
    for (const name of ['lab0', 'lab1']) {
      const label = cell.getChild(name);
      if (label instanceof Label) FontColor.of(label).colorState = selected ? 1 : 0;
    }
    mark.visible = selected;
    mark.tag = index;
  }
}
