import { huodongyz1UI } from '#ui/huodongyz1UI';
import { RankID } from '../../rank/RankID.ts';
import type { ActFrameManager } from '../base/ActFrameManager.ts';
import { RankedActivity } from '../base/RankedActivity.ts';
import type { ActivityDetailTpl } from '../tpl/ActivityDetailTpl.ts';

/** The contest of the expedition, whose foes pay more while it is open. */
export class ExpedRankManager extends RankedActivity {
  constructor(id: number, frame: ActFrameManager) {
    super(id, frame, RankID.EXPED_RANK, huodongyz1UI);
  }

  protected override get goalRows(): readonly ActivityDetailTpl[] {
    return super.goalRows.filter(({ subID }) => this.taskInfo.has(subID));
  }
}
