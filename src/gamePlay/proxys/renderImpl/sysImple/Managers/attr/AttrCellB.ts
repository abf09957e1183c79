import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import type { GrowingAttr } from './AttrCellA.ts';
import { AttrCellBase, gainOf } from './AttrCellBase.ts';

type Entry = Pick<GrowingAttr, 'type' | 'value' | 'nextValue' | 'nextvalue'>;

/** An attribute in fixed columns, with what the next step adds: "imgIcon", "labName", "labAttr", "labAdd". */
export class AttrCellB extends AttrCellBase<Entry> {
  protected showAttr(entry: Entry): void {
    const { type, value, nextValue, nextvalue = '' } = entry;
    this.showIcon(type);
    this.write('labName', AttrType.toName(type));
    this.write('labAttr', AttrType.toStr(type, value));
    this.write('labAdd', nextValue === undefined ? String(nextvalue) : gainOf(entry, nextValue));
  }
}
