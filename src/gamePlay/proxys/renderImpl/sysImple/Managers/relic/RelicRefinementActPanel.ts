/*
 * Shows which item, and how many of it, opening a refinement entry takes, and sends the request on
 * confirmation. The caller passes the relic, the entry's number and the price; whether the entry's
 * turn has come is settled before this opens.
 */
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { shenqicuilianjihuoUI } from '#ui/shenqicuilianjihuoUI';
import { SysRef } from '../../SysRef.ts';
import { mayAsk } from '../Others/onAgreed.ts';
import { TipsBase } from '../Others/TipsBase.ts';
import { tellShortage } from '../shop/money.ts';
import { RelicCmd, RelicParam } from './RelicCmd.ts';
import type { Relic } from './relicRules.ts';
import { RELIC_PANEL } from './shownRelics.ts';

interface Opening {
  relicInfo: Relic;
  /** The entry's number, and how many keys it takes. */
  index: number;
  needCout: number;
}

/** Asks before an entry of a relic is opened. */
export class RelicRefinementActPanel extends TipsBase<shenqicuilianjihuoUI, Opening> {
  constructor() {
    super(shenqicuilianjihuoUI, RELIC_PANEL);
  }

  override initManager(): void {
    // The bag also changes while the panel is closed, when there may be no `_info` to draw from.
    this.listen(ItemCmd.UPDATE_BAG_ITEM, () => this.isOpen && this.renderInfo());
  }

  override beforeOpen(): boolean {
    return mayAsk();
  }

  override initPanel(): void {
    this.view.btnSure.on('tap', this, this.confirm);
  }

  override renderInfo(): void {
    const dwBaseId = this.getGpV(RelicParam.OPENING_ITEM);
    this.view.boxItem.dataSource = { dwBaseId };
    this.view.boxCost.setItem({ dwBaseId, dwCount: this._info.needCout });
  }

  private confirm(): void {
    const { relicInfo, index, needCout } = this._info;
    const key = this.getGpV(RelicParam.OPENING_ITEM);
    // Checked on the tap, as the bag may have changed since the opening. On a shortage the panel
    // stays open and nothing is sent.
    if (tellShortage([{ type: key, value: needCout }])) return;
    SysRef.relicmanager.reqUpRelic(relicInfo.index, RelicCmd.ACTIVE_TYPE, index);
    this.closeMe();
  }
}
