/*
 * Shows one ranking answer, which showMe stores before the panel opens. Drawing splits its
 * entries: the first go to the podium, the rest to the list. The player's own line takes its place
 * from the same answer, but name, level, power and floor from local data.
 */
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import type { stQueryRank_Ret } from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { fubenshilian2UI } from '#ui/fubenshilian2UI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { type PodiumEntry, topThree } from '../rank/cells/TopThreeBox.ts';
import { RankCmd } from '../rank/RankCmd.ts';
import { entriesOf, isOwn } from '../rank/RankEntry.ts';
import { RankType } from '../rank/RankType.ts';
import { showMyHead } from '../rank/rankViews.ts';

/** Who has come furthest in the endless trial. */
export class RankPanel extends ManagerBase<fubenshilian2UI> {
  private ranking?: stQueryRank_Ret;

  constructor() {
    super(fubenshilian2UI, { atlas: 'fuben.json', free: true });
  }

  showMe(ranking: stQueryRank_Ret): void {
    this.ranking = ranking;
    this.showAnswer(RankCmd.REQ_RANK_INFO);
  }

  override askAnew(): void {
    SysRef.rankManager.reqRankInfo(RankType.ENDLESS);
  }

  /**
   * Without a stored answer the panel won't open, which is what lets draw assert that ranking is
   * there.
   */
  override beforeOpen(): boolean {
    return this.ranking !== undefined;
  }

  override draw(): void {
    const { view } = this;
    const entries = entriesOf(this.ranking!);
    // The value of a top player is looked up by position: tops[0] takes dwValue from entries[0],
    // so both lists must run in the same order.
    const best = topThree(
      this.ranking!.tops.map((top, i) => ({ ...top, titleId: top.titleid, rank: i + 1, val: entries[i]?.dwValue })),
    );
    this.showPodium(best);
    // With three on the podium the list starts at the fourth entry.
    view.listRank.array = entries.slice(best.length);

    RankType.setRankRes(entries.find(isOwn)?.rank ?? 0, view.labMyRank, view.imgRank);
    showMyHead(view.imgHead, view.imgPort);
    view.labMyName.text = StrTools.cutSrvSuffix(LoginInfo.loginRole);
    view.labMyLev.text = MyLogicData.getLevel();
    view.labMyCP.text = MyLogicData.getCP();
    view.labMyFloor.text = SysRef.endlessPractice.topFloor;
  }

  override afterOpen(): void {
    this.view.listRank.scrollTo(0);
  }

  override afterClose(): void {
    this.showPodium([]);
  }

  private showPodium(best: readonly PodiumEntry[]): void {
    const { box1, box2, box3 } = this.view;
    // Boxes beyond the end of best get undefined, so an empty array clears all three.
    for (const [i, box] of [box1, box2, box3].entries()) box.dataSource = best[i];
  }
}
