import { ActTabCellUI } from '#ui/cells/ActTabCellUI';
import type { ActivityImpl } from './ActivityImpl.ts';
import type { ActTab } from './actTabs.ts';

const GAP = 2;

/** A tab of an event frame: one event, or two side by side. */
export class ActTabCell extends ActTabCellUI<ActTab<ActivityImpl>> {
  protected override showData({ tpl, rTpl }: ActTab<ActivityImpl>): void {
    const { lHalf, rHalf, width } = this;
    lHalf.width = rTpl ? (width - GAP) / 2 : width;
    lHalf.dataSource = tpl;
    rHalf.visible = Boolean(rTpl);
    if (rTpl) rHalf.dataSource = rTpl;
  }
}
