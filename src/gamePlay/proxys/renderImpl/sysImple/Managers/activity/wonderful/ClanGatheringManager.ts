/*
 * Shows the guild gathering's tasks under two tabs and offers a reward only to somebody whose
 * standing in the guild fits the task. The base class builds each goal, and `goalOf` then narrows
 * its `canGet` by the guild name and the mastership held in `MyClanData`. Since these can change
 * while the event runs, a guild update has to lead to a refresh.
 */
import type { Button } from '#engine';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { huodongzi6UI } from '#ui/huodongzi6UI';
import { ClanCmd } from '../../clan/ClanCmd.ts';
import { MyClanData } from '../../clan/MyClanData.ts';
import type { Goal } from '../activityRules.ts';
import type { ActFrameManager } from '../base/ActFrameManager.ts';
import { TasksActivity } from '../base/TasksActivity.ts';
import type { ActivityDetailTpl } from '../tpl/ActivityDetailTpl.ts';
import { isTaskFor } from './gathering.ts';

const RESETS_TEXT = 1440;

/** The guild gathering: tasks for the members of a guild, and others for its master. */
export class ClanGatheringManager extends TasksActivity<huodongzi6UI> {
  protected readonly refreshText = RESETS_TEXT;

  constructor(id: number, frame: ActFrameManager) {
    super(huodongzi6UI, id, frame);
  }

  override initManager(): void {
    this.listen(ClanCmd.CLAN_UPDATED, this.refresh);
  }

  override initPanel(): void {
    super.initPanel();
    const [members, master] = this.view.tabType.items as Button[];
    members!.label = '成员任务';
    master!.label = '会长任务';
  }

  private getClanStateByType(subType: number): boolean {
    // An empty guild name closes both kinds of task. A master passes for subType 2 and fails for
    // 1; a plain member the other way round.
    return isTaskFor(subType, MyClanData.ClanName !== '', MyClanData.isMasterByOnlyid(LoginInfo.loginOnlyID));
  }

  protected override goalOf(row: ActivityDetailTpl): Goal {
    const goal = super.goalOf(row);
    // `canGet` can only be turned off here, never on.
    return { ...goal, canGet: goal.canGet && this.getClanStateByType(row.subType) };
  }
}
