import { leijidengluUI } from '#ui/leijidengluUI';
import { type Goal, goalOf } from '../activityRules.ts';
import type { ActFrameManager } from '../base/ActFrameManager.ts';
import { GoalsActivity } from '../base/GoalsActivity.ts';
import type { ActivityDetailTpl } from '../tpl/ActivityDetailTpl.ts';

/** Rewards for the days on which the player has come in. Its tasks come in the order of its rows. */
export class LoginPanel extends GoalsActivity<leijidengluUI> {
  constructor(id: number, frame: ActFrameManager) {
    super(id, frame, leijidengluUI);
  }

  protected override goalOf(row: ActivityDetailTpl): Goal {
    return goalOf(row, this.info.taskinfo[this._tpls.indexOf(row)]);
  }

  override renderPanel(): void {
    super.renderPanel();
    this.view.labLogin.text = this.info.taskinfo.at(-1)?.val2 ?? 0;
  }
}
