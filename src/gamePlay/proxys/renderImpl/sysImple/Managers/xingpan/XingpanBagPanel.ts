/*
 * Offers the astrals of one type for a slot, with the one now worn above them. A tap on a row's
 * button sends the request to equip it and closes the panel.
 */
import { xingpan3UI } from '#ui/xingpan3UI';
import { SysRef } from '../../SysRef.ts';
import { WearableTip } from '../card/WearableTip.ts';
import { mayAsk } from '../Others/onAgreed.ts';
import { CHART_PANEL } from './shownAstrals.ts';
import type { XingguangtiTpl } from './tpl/XingguangtiTpl.ts';
import { XingguangtiCmd } from './XingguangtiCmd.ts';
import { XingpanTips } from './XingpanTips.ts';

/** The most copies of one astral that are listed: they are all alike. */
const COPIES_SHOWN = 99;

/** Picks the astral for a slot, among those of its type. `current` is the one that it would replace. */
export class XingpanBagPanel extends WearableTip<xingpan3UI, { type: number; current?: XingguangtiTpl }> {
  constructor() {
    super(xingpan3UI, CHART_PANEL);
  }

  override initManager(): void {
    // The type stays as opened, while the worn astral is read again, since the change may have
    // replaced it.
    this.follow(['starChartChanged', XingguangtiCmd.MSG_BAG], ({ type }) => ({
      type,
      current: SysRef.xingpanManager.worn,
    }));
  }

  override beforeOpen(): boolean {
    return mayAsk();
  }

  override initPanel(): void {
    this.view.boxEquip.btnUse.visible = false;
    this.view.listAstral.renderHandler = (cell) => {
      // The handler runs again for a cell at each rendering. Without this, one tap would equip
      // several times.
      cell.btnUse.offAll(this);
      cell.btnUse.on('tap', this, () => this.use(cell.dataSource!));
    };
  }

  override renderInfo(): void {
    const { boxEquip, listAstral, boxEmptyTip } = this.view;
    const { type, current } = this._info;
    boxEquip.dataSource = current ?? null;
    // With top 100 and height 120 the list starts at 244 below a worn astral, and at 100 without
    // one.
    listAstral.top = boxEquip.top! + (current ? boxEquip.height + 24 : 0);
    // A count of 3 gives three rows of the same astral, and 250 gives 99.
    listAstral.array = SysRef.xingpanManager
      .getAstrals(type)
      .flatMap(({ row, count }) => Array.from({ length: Math.min(count, COPIES_SHOWN) }, () => row));
    boxEmptyTip.visible = !listAstral.array.length;
  }

  private use({ dwBaseId }: XingguangtiTpl): void {
    // Closes at once without waiting for the answer, together with the tips.
    SysRef.xingpanManager.reqEquip(dwBaseId);
    this.closeMe();
    XingpanTips.getMe().closeMe();
  }
}
