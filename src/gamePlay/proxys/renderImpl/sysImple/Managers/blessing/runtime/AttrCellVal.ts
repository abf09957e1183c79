/*
 * Fills a cell from one attribute entry, writing the joined text and the separate name and share
 * in one pass.
 */
import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { AttrCellBase } from '../../attr/AttrCellBase.ts';

/** An attribute in percent: "imgIcon", and "labAll" or "labName" and "labAttr". */
export class AttrCellVal extends AttrCellBase<AttrEntry> {
  protected showAttr({ type, value }: AttrEntry): void {
    // Values count in ten-thousandths, so 1250 becomes 12.50%.
    const share = `${(value / 100).toFixed(2)}%`;
    this.showIcon(type);
    this.write('labAll', `${AttrType.toName(type)}：+${share}`);
    this.write('labName', AttrType.toName(type));
    this.write('labAttr', share);
  }
}
