import { AdventureTaskCellUI } from '#ui/cells/AdventureTaskCellUI';
import { FunID } from '../../funcOpen/FunID.ts';
import type { Goal } from '../activityRules.ts';
import { ActOperate, MONEY } from '../activityRules.ts';
import { showGoal } from '../base/goalRow.ts';
import { claimRow, sendActOperate } from '../sendActOperate.ts';

/** In these a claim of a whole kind means their damage prizes, so tasks are claimed one by one. */
const ONE_BY_ONE: readonly number[] = [FunID.CRUSADE, FunID.FESTIVAL_CRUSADE];
const WORDS_AT = { alone: 20, afterTag: 85 };

/** A task. One that has no way of its own is worked for in the event behind the window. */
export class AdventureTaskCell extends AdventureTaskCellUI<Goal & { leave(): void }> {
  override onAwake(): void {
    this.btnGet.on('tap', this, () => {
      const { tpl } = this.dataSource!;
      if (ONE_BY_ONE.includes(tpl.actID)) sendActOperate(tpl.actID, ActOperate.PRIZE, tpl.subID);
      else claimRow(tpl);
    });
    this.btnGo.on('tap', this, () => this.dataSource!.leave());
  }

  protected override showData({ tpl, val, canGet, hasGet }: Goal): void {
    const { desc, key1: target, key3: day, rwd, actionID } = tpl;
    showGoal(this, { val, canGet, hasGet, desc, target, rwd, isMoney: actionID === MONEY, hasWay: true });
    this.imgTag.visible = day !== 0;
    this.desc.left = day ? WORDS_AT.afterTag : WORDS_AT.alone;
  }
}
