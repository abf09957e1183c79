/*
 * Lists the summed attributes of the star chart in two groups, base and special. Its data is the
 * summary of xingpanManager, fetched anew whenever the chart changes.
 */
import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { xingpan7UI } from '#ui/xingpan7UI';
import { SysRef } from '../../SysRef.ts';
import type { GrowingAttr } from '../attr/AttrCellA.ts';
import { WearableTip } from '../card/WearableTip.ts';
import { CHART_PANEL } from './shownAstrals.ts';

/** What all astrals add up to, before their boosts, and those boosts. */
export class XingpanAttrPanel extends WearableTip<xingpan7UI, { base: AttrEntry[]; special: GrowingAttr[] }> {
  constructor() {
    super(xingpan7UI, CHART_PANEL);
  }

  override initManager(): void {
    this.follow('starChartChanged', () => SysRef.xingpanManager.summary);
  }

  override renderInfo(): void {
    const { view } = this;
    const { base, special } = this._info;
    view.listBase.array = base;
    view.listSpecial.array = special;
    view.boxBase.visible = base.length > 0;
    view.boxSpecial.visible = special.length > 0;
    // Stands in for both groups when neither has an entry; otherwise just the empty group is
    // hidden.
    view.labNone.visible = !base.length && !special.length;
  }
}
