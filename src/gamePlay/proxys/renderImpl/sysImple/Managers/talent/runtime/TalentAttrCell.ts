import type { Label } from '#engine';
import { AttrCell, type ShownAttr } from '../../attr/AttrCell.ts';

/** Where the value stands: before the arrow, or in the place of the next one where there is none. */
const FROM_RIGHT = { beforeArrow: 236, alone: 24 };

export class TalentAttrCell extends AttrCell {
  protected override showAttr(entry: ShownAttr): void {
    super.showAttr(entry);
    this.getChild<Label>('labAttr')!.right = entry.nextValue ? FROM_RIGHT.beforeArrow : FROM_RIGHT.alone;
  }
}
