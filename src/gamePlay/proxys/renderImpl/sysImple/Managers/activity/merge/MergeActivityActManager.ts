/*
 * Gathers the merge activities under one window, with one button and one red dot type. Each
 * activity is handed this manager as its frame and does its own work from then on.
 */
import { FunID } from '../../funcOpen/FunID.ts';
import { RDType } from '../../redDot/RDType.ts';
import { ActFrameManager } from '../base/ActFrameManager.ts';
import { MergeActivityPoint } from './MergeActivityPoint.ts';
import { MergeActivityPrize } from './MergeActivityPrize.ts';
import { MergeActivityRecharge } from './MergeActivityRecharge.ts';
import { MergeActivityShop } from './MergeActivityShop.ts';
import { MergeActivitySign } from './MergeActivitySign.ts';
import { MergeActivityTask } from './MergeActivityTask.ts';

const BUTTON = 45;

/** The window of the events that celebrate a merge of servers. */
export class MergeActivityActManager extends ActFrameManager {
  override initManager(): void {
    // An activity that isn't in this list is never set up by this window, so a new one has to be
    // added here with its own FunID.
    const modules = [
      new MergeActivityPrize(FunID.MERGE_ACTIVITY_PRIZE, this),
      new MergeActivitySign(FunID.MERGE_ACTIVITY_SIGN, this),
      new MergeActivityTask(FunID.MERGE_ACTIVITY_TASK, this),
      new MergeActivityShop(FunID.MERGE_ACTIVITY_SHOP, this),
      new MergeActivityPoint(FunID.MERGE_ACTIVITY_POINT, this),
      new MergeActivityRecharge(FunID.MERGE_ACTIVITY_RECHARGE, this),
    ];
    // Set up only after all of them have been made.
    for (const module of modules) module.setUp();
  }

  override get rdType(): number {
    return RDType.MERGE_ACTIVITY;
  }

  override get buttonID(): number {
    return BUTTON;
  }
}
