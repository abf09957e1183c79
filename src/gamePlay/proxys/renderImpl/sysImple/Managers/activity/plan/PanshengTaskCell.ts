/*
 * Draws one task of a plan as a goal with its claim and go buttons, or as an offer with a price,
 * and sends the claim or purchase itself. The event's id in the row selects the commands through
 * `cmdsOf`, which lets the same cell serve several events.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { Coin } from '#gamePlay/proxys/logicImpl/Coin';
import { PanshengTaskCellUI } from '#ui/cells/PanshengTaskCellUI';
import { MyLogicData } from '../../../../MyLogicData.ts';
import { SysRef } from '../../../SysRef.ts';
import { GameAction } from '../../Others/GameAction.ts';
import { ReChargeUtils } from '../../recharge/ReChargeUtils.ts';
import { RechargeCoinIcon } from '../../recharge/RechargeCoinIcon.ts';
import { MONEY } from '../activityRules.ts';
import { showGoal } from '../base/goalRow.ts';
import { cmdsOf } from './PlanCmd.ts';
import { isClaimed, isDue, isFinished, type PlanTask, PlanTaskType } from './planRules.ts';

const BOUGHT_TEXT = 1067;

/** A task of a plan, or something that it sells. It sends its requests by itself, whichever screen lists it. */
export class PanshengTaskCell extends PanshengTaskCellUI<PlanTask> {
  override onAwake(): void {
    this.btnGet.on('tap', this, () => this.ask('claim'));
    this.btnBuy.on('tap', this, this.buy);
    this.btnGo.on('tap', this, () => GameAction.workFor(this.dataSource!.tpl.actionID));
  }

  protected override showData(task: PlanTask): void {
    const { title, reqNum, reqType, reqYB, reqVIP, rwd, actionID, type } = task.tpl;
    const canGet = isFinished(task);
    const hasGet = isClaimed(task);
    const val = Number(task.ins?.count ?? 0);
    showGoal(this, {
      desc: title,
      val,
      target: reqNum,
      isMoney: reqType === MONEY,
      rwd,
      canGet,
      hasGet,
      hasWay: actionID > 0 && !task.isOver,
    });
    this.btnGo.gray = GameAction.isClosed(actionID);

    this.btnBuy.visible = type === PlanTaskType.PURCHASE && !canGet;
    // What follows is for offers alone: the price button takes the place of the go button and the
    // done mark.
    if (!this.btnBuy.visible) return;
    this.btnGo.visible = false;
    this.imgDone.visible = false;
    this.btnBuy.disabled = hasGet;
    // Grey but not disabled, so a tap still reaches `buy` when the VIP level is too low; only a
    // bought offer is disabled.
    this.btnBuy.gray = !hasGet && MyLogicData.VipLev < reqVIP;
    // `canGet` is false here, so this is true just for an unclaimed gift that costs nothing.
    this.imgTip.visible = isDue(task);
    RechargeCoinIcon.of(this.btnBuy).show(hasGet ? StrTools.toStr(BOUGHT_TEXT) : { coinType: Coin.YB, coinNum: reqYB });
  }

  private buy(): void {
    const { tpl } = this.dataSource!;
    const isAllowed = MyLogicData.VipLev >= tpl.reqVIP;
    // With too low a VIP level the amount is 0 instead of the price: `reqVIP` 5 and `reqYB` 300 at
    // level 4 give 0. The row is captured at the tap, so the request names that task even if the
    // cell shows another by the time of the callback.
    ReChargeUtils.spend(Coin.YB, isAllowed ? tpl.reqYB : 0, tpl.title, () => this.ask('buy', tpl));
  }

  private ask(what: 'claim' | 'buy', { actID, id } = this.dataSource!.tpl): void {
    // An event that has no commands sends nothing.
    const cmd = cmdsOf(actID)?.[what];
    if (cmd) SysRef.activityManager.request(cmd, { id });
  }
}
