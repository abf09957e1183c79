import { huoyuerenwuUI } from '#ui/huoyuerenwuUI';
import { type Goal, goalOf } from '../activityRules.ts';
import type { ActFrameManager } from '../base/ActFrameManager.ts';
import { GoalsActivity } from '../base/GoalsActivity.ts';
import type { ActivityDetailTpl } from '../tpl/ActivityDetailTpl.ts';

/** Rewards for being about. Its tasks come in the order of its rows, whatever their keys are. */
export class ActivePanel extends GoalsActivity<huoyuerenwuUI> {
  constructor(id: number, frame: ActFrameManager) {
    super(id, frame, huoyuerenwuUI);
  }

  protected override goalOf(row: ActivityDetailTpl): Goal {
    return goalOf(row, this.info.taskinfo[this._tpls.indexOf(row)]);
  }
}
