import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { AttrCellBase, captionOf } from './AttrCellBase.ts';

const GAP = 10;

/** An attribute with a mark of the layout's own behind its value: "imgIcon", "labName", "labAttr", "add". */
export class AttrCellS extends AttrCellBase<AttrEntry> {
  protected showAttr({ type, value }: AttrEntry): void {
    this.showIcon(type);
    this.write('labName', captionOf(type));
    this.write('labAttr', AttrType.toStr(type, value));
    this.placeAfter('add', 'labAttr', GAP);
  }
}
