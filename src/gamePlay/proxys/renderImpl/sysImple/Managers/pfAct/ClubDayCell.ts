/*
 * Shows one club goal as a day's reward; a tap claims it while it is due and otherwise only shows
 * the tip of its first item.
 */
import { ClubDayCellUI } from '#ui/cells/ClubDayCellUI';
import { SysRef } from '../../SysRef.ts';
import { SItemTips } from '../tips/SItemTips.ts';
import type { ClubGoal } from './ClubGoal.ts';
import { isDue } from './ClubGoal.ts';

/** The reward for so many days in the club. */
export class ClubDayCell extends ClubDayCellUI<ClubGoal> {
  override onAwake(): void {
    this.on('tap', this, () => {
      const goal = this.dataSource!;
      if (isDue(goal)) SysRef.pfActManager.operByIndex(goal.tpl.index);
      else SItemTips.showTips(goal.tpl.rwd[0]!, false);
    });
  }

  protected override showData(goal: ClubGoal): void {
    const [item] = goal.tpl.rwd;
    this.ctn.dataSource = item;
    // Grey item and visible `act` go together: both mean claimed, so a due reward keeps its
    // colour.
    this.ctn.gray = this.act.visible = goal.isClaimed;
    this.day.text = `第${goal.goal}天`;
    this.labName.text = item?.baseInfo?.name ?? '';
    this.imgDue.visible = isDue(goal);
  }
}
