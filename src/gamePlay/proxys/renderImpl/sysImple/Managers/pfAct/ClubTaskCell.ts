/*
 * Shows one club goal as a task with its progress, and lets its button claim it by the row's
 * index.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { ClubTaskCellUI } from '#ui/cells/ClubTaskCellUI';
import { SysRef } from '../../SysRef.ts';
import type { ClubGoal } from './ClubGoal.ts';
import { isDue, showClaim } from './ClubGoal.ts';

/** Something to do in the club today. */
export class ClubTaskCell extends ClubTaskCellUI<ClubGoal> {
  override onAwake(): void {
    this.getRwd.on('tap', this, () => SysRef.pfActManager.operByIndex(this.dataSource!.tpl.index));
  }

  protected override showData(task: ClubGoal): void {
    // Capped so that the bar never passes full: 7 of 5 gives 5 / 5 = 1.
    const reached = Math.min(task.value, task.goal);
    this.ctn.dataSource = task.tpl.rwd[0];
    this.desc.text = task.tpl.desc;
    // A goal of 0 would give NaN, so the bar stays empty.
    this.proVal.value = task.goal ? reached / task.goal : 0;
    this.val.text = StrTools.progress(task.value, task.goal);
    this.tips.visible = isDue(task);
    showClaim(this.getRwd, task);
  }
}
