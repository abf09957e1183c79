/*
 * Lists the astrals in the bag with their counts and levels. The manager owns the bag and its
 * order, so this panel keeps nothing itself and asks again at each draw.
 */
import { xingpan8UI } from '#ui/xingpan8UI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { CHART_PANEL } from './shownAstrals.ts';
import { XingguangtiCmd } from './XingguangtiCmd.ts';

/** The bag of astrals. */
export class XingpanShowPanel extends ManagerBase<xingpan8UI> {
  constructor() {
    super(xingpan8UI, CHART_PANEL);
  }

  override initManager(): void {
    this.listen(XingguangtiCmd.MSG_BAG, this.redraw);
  }

  override draw(): void {
    const { listItem, labCount, boxEmptyTip } = this.view;
    const astrals = SysRef.xingpanManager.getAstrals();
    // Adds up copies, not rows: 3 of one and 2 of another make 5.
    const total = astrals.reduce((sum, { count }) => sum + count, 0);
    listItem.array = astrals.map(({ row, count }) => ({
      item: { dwBaseId: row.dwBaseId, dwCount: count },
      line: `${row.lev}级`,
    }));
    labCount.text = total ? `共${total}个` : '';
    boxEmptyTip.visible = !total;
  }
}
