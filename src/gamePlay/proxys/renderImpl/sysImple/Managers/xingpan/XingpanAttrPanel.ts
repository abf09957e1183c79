import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { xingpan7UI } from '#ui/xingpan7UI';
import type { GrowingAttr } from '../attr/AttrCellA.ts';
import { TipsBase } from '../Others/TipsBase.ts';
import { CHART_PANEL } from './shownAstrals.ts';

/** What all astrals add up to, before their boosts, and those boosts. */
export class XingpanAttrPanel extends TipsBase<xingpan7UI, { base: AttrEntry[]; special: GrowingAttr[] }> {
  constructor() {
    super(xingpan7UI, CHART_PANEL);
  }

  override renderInfo(): void {
    const { view } = this;
    const { base, special } = this._info;
    view.listBase.array = base;
    view.listSpecial.array = special;
    view.boxBase.visible = base.length > 0;
    view.boxSpecial.visible = special.length > 0;
    view.labNone.visible = !base.length && !special.length;
  }
}
