/*
 * Lists the astrals marked for the library, each with its level. It is filled in initPanel from
 * the table alone, so nothing here follows the player's bag.
 */
import { xingpan6UI } from '#ui/xingpan6UI';
import { ManagerBase } from '../ManagerBase.ts';
import { allAstrals } from './chartRules.ts';
import { CHART_PANEL } from './shownAstrals.ts';

/** All astrals that there are. */
export class XingpanLibPanel extends ManagerBase<xingpan6UI> {
  constructor() {
    super(xingpan6UI, CHART_PANEL);
  }

  override initPanel(): void {
    this.view.listItem.array = allAstrals()
      .filter(({ inLib }) => inLib)
      .map(({ dwBaseId, lev }) => ({ item: { dwBaseId }, line: `${lev}级` }));
  }
}
