import { EventRankedUI } from '#ui/EventRankedUI';
import type { ViewClass } from '../../../UIApe.ts';
import { ActivityRankPanel } from '../rank/ActivityRankPanel.ts';
import { ActivityRankRwd } from '../rank/ActivityRankRwd.ts';
import type { ActivityDetailTpl } from '../tpl/ActivityDetailTpl.ts';
import type { ActFrameManager } from './ActFrameManager.ts';
import type { Around } from './ActivityImpl.ts';
import { GoalsActivity } from './GoalsActivity.ts';

/** The `subType` of its rows. */
const Rows = { GOALS: 1, PRIZES: 2 };

/** An event that ranks the players by a deed, and has goals on the way. Its first row names what is counted. */
export class RankedActivity extends GoalsActivity<Around<EventRankedUI>> {
  readonly rankType: number;

  constructor(
    id: number,
    frame: ActFrameManager | undefined,
    rankType: number,
    uiClass: ViewClass<Around<EventRankedUI>> = EventRankedUI,
  ) {
    super(id, frame, uiClass);
    this.rankType = rankType;
  }

  protected override get goalRows(): readonly ActivityDetailTpl[] {
    return this.rowsOf(Rows.GOALS);
  }

  protected get prizeRows(): readonly ActivityDetailTpl[] {
    return this.rowsOf(Rows.PRIZES);
  }

  /** What the player is ranked by. */
  protected get myValue(): number {
    return this._tpls[0] ? this.countOf(this._tpls[0]) : 0;
  }

  override initPanel(): void {
    this.view.btnRank.on('tap', this, this.showRanking);
    this.view.btnRwd.on('tap', this, this.showPrizes);
  }

  protected showRanking(): void {
    ActivityRankPanel.getMe().openByType(this.rankType, this.myValue, '', false);
  }

  protected showPrizes(): void {
    ActivityRankRwd.getMe().openByType(this.rankType, this.myValue, this.prizeRows, false);
  }
}
