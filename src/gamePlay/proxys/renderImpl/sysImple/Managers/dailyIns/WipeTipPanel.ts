/*
 * Lists what sweeping all dungeons comes to and asks for consent. The manager hands over the
 * dungeons that have something to sweep; counts and prices come from sweepOf, and a confirmation
 * passes the same dungeons back to sweepAll.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { Coin } from '#gamePlay/proxys/logicImpl/Coin';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { fuben2UI } from '#ui/fuben2UI';
import { SysRef } from '../../SysRef.ts';
import { TipsBase } from '../Others/TipsBase.ts';
import type { Dungeon } from './dailyInsRules.ts';
import { sweepOf } from './dailyInsRules.ts';

const Text = { NO_DIAMONDS: 154, TOTAL: 1781 };

/** Asks before all dungeons are swept at once. */
export class WipeTipPanel extends TipsBase<fuben2UI, readonly Dungeon[]> {
  constructor() {
    super(fuben2UI, { forToday: true });
  }

  private get total(): number {
    // Dungeons with free entries left add 0; two others at 100 and 60 make 160.
    return this._info.reduce((sum, dungeon) => sum + sweepOf(dungeon).price, 0);
  }

  override initPanel(): void {
    this.view.btnCancel.on('tap', this, this.closeMe);
    this.view.btnConfirm.on('tap', this, this.confirm);
  }

  override renderInfo(): void {
    const { listWipe, labTip } = this.view;
    listWipe.array = this._info.map((one) => ({
      dungeon: `${one.first.tabName}：`,
      count: `${sweepOf(one).count}次`,
    }));
    labTip.text = this.total ? StrTools.toStr(Text.TOTAL, [this.total]) : '';
  }

  private confirm(): void {
    // Having exactly the total is enough; with less, nothing is sent and the window stays open.
    if (this.total > MyLogicData.data!.wealth.getNumByType(Coin.YB)) {
      SendMsgTools.msgByID(Text.NO_DIAMONDS);
      return;
    }
    SysRef.dailyInsManager.sweepAll(this._info);
    this.closeMe();
  }
}
