import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { AttrCellBase, captionOf } from './AttrCellBase.ts';

/** With a type of 0 or less it is no attribute, and its value is a line of text. */
export interface SpecialAttr {
  type: number;
  value: number | string;
  twoWord?: boolean;
  tipDesc?: string;
}

/** An attribute, or words that stand among them: "imgIcon", "labName", "labAttr". */
export class SpecialAttrCell extends AttrCellBase<SpecialAttr> {
  protected showAttr({ type, value, twoWord }: SpecialAttr): void {
    const isText = type <= 0;
    this.showIcon(type);
    this.write('labName', isText ? String(value) : captionOf(type, twoWord));
    this.write('labAttr', isText ? '' : AttrType.toStr(type, Number(value)));
  }
}
