/*
 * Runs the ranked contest of bounty orders, with goals measured against the player's own count
 * from the event's info. The ranking opens at once, but the prizes need the player's place first:
 * `showPrizes` raises a flag and asks for the ranking, and `handleRank` opens the window when the
 * answer comes. Opening the ranking or closing the event drops the flag, so a late answer then
 * opens nothing.
 */
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import type { stQueryRank_Ret } from '#game/kyr/netconnection/command';
import { xuanshanghuodongUI } from '#ui/xuanshanghuodongUI';
import { SysRef } from '../../../SysRef.ts';
import { RankCmd } from '../../rank/RankCmd.ts';
import { RankID } from '../../rank/RankID.ts';
import { type Goal, goalAt } from '../activityRules.ts';
import type { ActFrameManager } from '../base/ActFrameManager.ts';
import { RankedActivity } from '../base/RankedActivity.ts';
import { ActivityRankPanel } from '../rank/ActivityRankPanel.ts';
import type { ActivityDetailTpl } from '../tpl/ActivityDetailTpl.ts';
import { OfferRwdPanel } from './OfferRwdPanel.ts';

/** The contest of bounty orders, which take less energy while it is open. */
export class OfferAct extends RankedActivity {
  /** The ranking was asked for to show the prizes. */
  private wantsPrizes = false;

  constructor(id: number, frame: ActFrameManager) {
    super(id, frame, RankID.OFFER_ACT, xuanshanghuodongUI);
  }

  override initManager(): void {
    this.listen(RankCmd.RET_RANK_INFO, this.handleRank);
  }

  protected override get myValue(): number {
    return Number(this.info.value);
  }

  protected override goalOf(row: ActivityDetailTpl): Goal {
    return goalAt(row, this.myValue, this.isAwarded(row.subID));
  }

  protected override showRanking(): void {
    this.wantsPrizes = false;
    ActivityRankPanel.getMe().openByType(this.rankType, this.myValue);
  }

  protected override showPrizes(): void {
    this.wantsPrizes = true;
    SysRef.rankManager.reqRankInfo(this.rankType);
  }

  override afterClose(): void {
    this.wantsPrizes = false;
    OfferRwdPanel.getMe().closeMe();
  }

  private handleRank({ type, info }: stQueryRank_Ret): void {
    // Other features ask for rankings too, so the type has to match as well.
    if (!this.wantsPrizes || type !== this.rankType) return;
    // Lowered before the next check, so that one request opens the window once at most.
    this.wantsPrizes = false;
    if (!this.isWhereAsked(RankCmd.REQ_RANK_INFO)) return;
    // Counted from 0, with -1 for an unlisted player; the panel adds 1, so index 2 becomes place
    // 3.
    const rank = info.findIndex(({ guid }) => guid === LoginInfo.loginOnlyID);
    OfferRwdPanel.getMe().showMe(this.prizeRows, { rank, count: this.myValue });
  }
}
