import { yunshi2UI } from '#gamePlay/ui/generated/yunshi2UI';
import { SysRef } from '../../SysRef.ts';
import { CardCmd } from '../card/CardCmd.ts';
import { FateCmd } from './FateCmd.ts';
import { FatePage, FateTab } from './FatePage.ts';

/** The fates that nobody wears. */
export class FateBagManager extends FatePage<yunshi2UI> {
  constructor() {
    super(yunshi2UI, FateTab.BAG);
  }

  override initManager(): void {
    this.listen([FateCmd.MSG_BAG_INFO, CardCmd.CARD_REFRESH, CardCmd.BAG_REFRESH], this.redraw);
  }

  override draw(): void {
    const { view } = this;
    const { list, maxsize } = SysRef.fateManager.BagInfo;
    view.listBag.array = list;
    view.boxEmptyTip.visible = !list.length;
    view.labSize.text = `${list.length}/${maxsize}`;
  }
}
