import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { meirileichongUI } from '#ui/meirileichongUI';
import { type Goal, goalAt } from '../activityRules.ts';
import type { ActivityDetailTpl } from '../tpl/ActivityDetailTpl.ts';
import { GoalsActivity } from './GoalsActivity.ts';

/** A page of the welfare whose goals are sums of money, which a currency of the player's counts. Its `awardedBit` tells what was claimed. */
export abstract class RechargeGoals extends GoalsActivity<meirileichongUI> {
  private readonly coin: number;

  constructor(id: number, coin: number) {
    super(id, undefined, meirileichongUI);
    this.coin = coin;
  }

  override setUp(): this {
    this.listen(ItemCmd.UPDATE_WEALTH, this.refresh);
    return super.setUp();
  }

  protected override get goalRows(): readonly ActivityDetailTpl[] {
    return this._actTpl;
  }

  protected override goalOf(row: ActivityDetailTpl): Goal {
    return { ...goalAt(row, MyLogicData.data!.wealth.getNumByType(this.coin), this.isAwarded(row.subID)), way: 0 };
  }
}
