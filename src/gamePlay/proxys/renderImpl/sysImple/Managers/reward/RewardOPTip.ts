import { report } from '#engine';
import { ActivityImpl } from '../activity/base/ActivityImpl.ts';
import { claimedLast, isFinished, type PlanTask, PlanTaskType, planTasksOf } from '../activity/plan/planRules.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { RDType } from '../redDot/RDType.ts';

const DOTS = [
  [PlanTaskType.DAILY, RDType.REWARD_OPTIONAL_TASK_DAY],
  [PlanTaskType.WEEKLY, RDType.REWARD_OPTIONAL_TASK_WEEK],
] as const;

/** The event of the optional track. It has no panel: it keeps the tasks that earn the track's points, and lights their dots. */
export class RewardOPTip extends ActivityImpl {
  constructor() {
    super(undefined, FunID.OPTIONAL_WARORDER);
  }

  override get rdType(): readonly number[] {
    return [RDType.REWARD_OPTIONAL];
  }

  /** Those of a day or of a week, the claimed ones last. */
  tasksOf(type: number): PlanTask[] {
    if (!this.open || !this.info.cpinfos.length) return [];
    return planTasksOf(FunID.OPTIONAL_WARORDER, this.info.cpinfos)
      .filter(({ tpl, ins }) => {
        if (tpl.type !== type) return false;
        if (!ins) report(new Error(`活动信息里没有找到 自选战令任务 id: ${tpl.id}`), 'the tasks of the optional track');
        return ins !== undefined;
      })
      .sort(claimedLast);
  }

  override checkTip(): boolean {
    return DOTS.map(([type, dot]) => this.tipPage(dot, this.tasksOf(type).some(isFinished))).includes(true);
  }
}
