/*
 * Changes the single-reward poster in two ways: progress is converted to the unit of the row, and
 * the button leads to the recharge while the goal isn't met.
 */
import { hefuhuikuiUI } from '#ui/hefuhuikuiUI';
import { GameAction } from '../../Others/GameAction.ts';
import { type Goal, goalAt } from '../activityRules.ts';
import type { ActFrameManager } from '../base/ActFrameManager.ts';
import type { ActivityDetailTpl } from '../tpl/ActivityDetailTpl.ts';
import { OneReward } from './OneReward.ts';

/** A reward for topping up during the merge. Its row asks for yuan, while its task counts hundredths. */
export class MergeActivityRecharge extends OneReward<hefuhuikuiUI> {
  constructor(id: number, frame: ActFrameManager) {
    super(hefuhuikuiUI, id, frame);
  }

  /**
   * The goal is judged again after the conversion, or 650 hundredths would pass a target of 100
   * yuan; here they count as 6.5.
   */
  protected override goalOf(row: ActivityDetailTpl): Goal {
    const { val, hasGet } = super.goalOf(row);
    return goalAt(row, val / 100, hasGet);
  }

  override renderPanel(): void {
    super.renderPanel();
    const { view, goal } = this;
    view.labYB.text = goal ? Math.min(goal.val, goal.tpl.key1) : 0;
    view.labTotalYB.text = goal ? `/${goal.tpl.key1}元` : '';
    // Replaces the claim label that the parent has just set, so it must follow super.renderPanel.
    if (goal && !goal.canGet && !goal.hasGet) view.btnBuy.label = '前往充值';
  }

  protected override take(goal: Goal): void {
    if (goal.canGet) super.take(goal);
    else GameAction.workFor(goal.way);
  }
}
