import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { AttrCellBase, gainOf } from './AttrCellBase.ts';

export interface GrowingAttr extends AttrEntry {
  /** After the next step; or what that step adds, to be shown as it is. */
  nextValue?: number;
  nextvalue?: number | string;
  /** A share of the attribute, in ten-thousandths, under a name of its own. */
  spe?: boolean;
  name?: string;
  separator?: string;
  /** The value stays where the layout has it. */
  noPos?: boolean;
}

const share = (value: number) => `+${(value / 100).toFixed(1)}%`;

/** An attribute whose value follows right after its name: "imgIcon", "labName", "labAttr", "labAdd". */
export class AttrCellA extends AttrCellBase<GrowingAttr> {
  protected showAttr(entry: GrowingAttr): void {
    const { type, value, nextValue, nextvalue, spe, name = '祝福', separator = '' } = entry;
    this.showIcon(type);
    this.write('labName', `${spe ? name : ''}${AttrType.toName(type)}${separator}`);
    this.write('labAttr', spe ? share(value) : AttrType.toStr(type, value));
    if (spe) this.write('labAdd', nextvalue ? share(Number(nextvalue)) : '');
    else this.write('labAdd', nextValue ? gainOf(entry, nextValue) : String(nextvalue || ''));
    if (!entry.noPos) this.placeAfter('labAttr', 'labName', 0);
  }
}
