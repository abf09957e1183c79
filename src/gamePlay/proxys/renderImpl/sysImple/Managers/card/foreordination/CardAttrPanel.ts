/*
 * Lists the attributes it is opened with, their values rounded down, and explains one when its
 * cell is tapped. `renderInfo` puts the explanation into each row as `tipDesc`, and `mouse_click`
 * relies on finding it there.
 */
import type { Touch } from '#engine';
import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { shuxing3UI } from '#ui/shuxing3UI';
import { AttrCell } from '../../attr/AttrCell.ts';
import { TipsBase } from '../../Others/TipsBase.ts';
import { showAttrBubble } from '../attrBubble.ts';
import { attrDetails } from '../cardMain/attrDetails.ts';
import { withMeta } from '../strength/strength.ts';

/** What all of the player's bonds give together. */
export class CardAttrPanel extends TipsBase<shuxing3UI, { attr: readonly AttrEntry[] }> {
  constructor() {
    super(shuxing3UI);
  }

  override renderInfo(): void {
    const { attr } = this._info;
    // Rows and explanations come from separate calls, so they are joined by attribute type and not
    // by position. A type without an explanation gets undefined.
    const meanings = new Map(attrDetails(withMeta(attr)).map(({ type, tipDesc }) => [type, tipDesc]));
    const rows = AttrType.getRoundAttrs(attr, Math.floor);
    this.view.listBaseAttr.array = rows.map((row) => ({ ...row, tipDesc: meanings.get(row.type) }));
    this.view.imgDesc.visible = false;
  }

  /**
   * A tap beside the cells, or on one without an explanation, puts the bubble away.
   */
  override mouse_click({ target }: Touch): void {
    if (target instanceof AttrCell && target.dataSource?.tipDesc) showAttrBubble(this.view, target);
    else this.view.imgDesc.visible = false;
  }
}
