import { Coin } from '#gamePlay/proxys/logicImpl/Coin';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { SysRef } from '../../SysRef.ts';
import { RechargeGoals } from '../activity/base/RechargeGoals.ts';
import type { ActivityDetailTpl } from '../activity/tpl/ActivityDetailTpl.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { RDType } from '../redDot/RDType.ts';

/** Rewards for all that the player has ever paid. The larger ones are listed only from a VIP level on, their `key2`. */
export class LifeLongRecharge extends RechargeGoals {
  constructor() {
    super(FunID.LIFELONG_RECHARGE, Coin.RECHARGED_YB);
  }

  override initManager(): void {
    SysRef.welfareManager.addPage('zslc', this);
    this.listen('vipLevChange', this.refresh);
  }

  protected override get goalRows(): readonly ActivityDetailTpl[] {
    return this._actTpl.filter(({ key2 }) => key2 <= MyLogicData.VipLev);
  }

  override get rdType(): readonly number[] {
    return [RDType.LIFELONG_RECHARGE];
  }

  /** It never ends. */
  override renderTime(): void {
    this.view.labTimeStr.text = '永久有效';
  }

  override checkTip(): boolean {
    return this._actTpl.some((row) => this.goalOf(row).canGet);
  }
}
