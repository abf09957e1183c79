/*
 * Ties the goals of its base class to the coin `TODAY_YB`, enters them as a page of the welfare
 * manager and names their red dot.
 */
import { Coin } from '#gamePlay/proxys/logicImpl/Coin';
import { SysRef } from '../../SysRef.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { RDType } from '../redDot/RDType.ts';
import { RechargeGoals } from './base/RechargeGoals.ts';

/** Rewards for what was paid today. */
export class DailyRecharge extends RechargeGoals {
  constructor() {
    super(FunID.DailyRecharge, Coin.TODAY_YB);
  }

  override initManager(): void {
    SysRef.welfareManager.addPage('mrlc', this);
  }

  override get rdType(): readonly number[] {
    return [RDType.dailyrecharge];
  }
}
