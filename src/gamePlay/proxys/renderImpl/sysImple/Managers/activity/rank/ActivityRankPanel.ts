/*
 * Shows the ranking named in the last call of `openByType`: a podium, a list and the player's own
 * row. The call stores its arguments in `asked` and clears `entries`, so the window can draw
 * before the answer and again with it. While `entries` is undefined the answer is pending; an
 * empty array means that nobody is ranked. The prize button leads to the caller's callback or to
 * `ActivityRankRwd`.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { paihang4UI } from '#ui/paihang4UI';
import { SysRef } from '../../../SysRef.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { pictureOf } from '../../rank/boards.ts';
import { hearRanking } from '../../rank/hearRanking.ts';
import type { RankEntry } from '../../rank/RankEntry.ts';
import { RankType } from '../../rank/RankType.ts';
import { showOwnRow, showPodium } from '../../rank/rankViews.ts';
import { RankTpl } from '../../rank/tpl/RankTpl.ts';
import { ActivityRankRwd } from './ActivityRankRwd.ts';
import type { PlacePrize } from './placePrizes.ts';

interface Asked {
  rankType: number;
  myValue: number;
  title: string;
  attend: boolean;
  needTop3: boolean;
  rwdArray?: readonly PlacePrize[];
  rwdCbFun?: () => void;
}

/** The leaderboard of any ranking, over whatever is open. */
export class ActivityRankPanel extends ManagerBase<paihang4UI> {
  private asked?: Asked;
  /** Unknown until the server has answered. */
  private entries?: readonly RankEntry[];

  constructor() {
    super(paihang4UI, { atlas: 'paihang.json', free: true });
  }

  override initManager(): void {
    hearRanking(
      this,
      () => this.asked?.rankType,
      (entries) => (this.entries = entries),
    );
  }

  /**
   * `title` stands over the values. Who may `attend` has taken part once his value reaches the ranking's limit. With `needTop3`
   * the first three are in the list too. With `rwdArray` there is a button that shows those prizes, or that calls `rwdCbFun`.
   */
  openByType(
    rankType: number,
    myValue: number,
    title = '',
    attend = true,
    needTop3 = false,
    rwdArray?: readonly PlacePrize[],
    rwdCbFun?: () => void,
  ): void {
    this.asked = { rankType, myValue, title, attend, needTop3, rwdArray, rwdCbFun };
    // Otherwise the entries of the ranking shown before would stand under the new title until the
    // answer comes.
    this.entries = undefined;
    this.openMe();
  }

  override beforeOpen(): boolean {
    return this.asked !== undefined;
  }

  override initPanel(): void {
    this.view.btnJiangli.on('tap', this, this.showPrizes);
  }

  override draw(): void {
    const { view, entries = [] } = this;
    const { rankType, myValue, title, attend, needTop3, rwdArray } = this.asked!;
    const row = RankTpl.get(rankType);
    // "0" in the table means no picture, just like an absent value; the name is then written as
    // text.
    const picture = row?.titleRes === '0' ? '' : row?.titleRes;
    view.imgRankName.skin = picture ? pictureOf(`${picture}.png`) : '';
    view.labRankName.text = picture ? '' : RankType.getNameStrByType(rankType) || (row?.name ?? '');
    view.imgDesc.visible = Boolean(row?.strId);
    view.labDesc.text = row?.strId ? StrTools.toStr(row.strId) : '';
    view.labTitle.text = title || RankType.getTitleStrByType(rankType);
    view.btnJiangli.visible = rwdArray !== undefined;

    // Gets `this.entries` and not the local default, which would make a pending answer look like
    // an empty ranking.
    const others = showPodium(view, this.entries);
    view.listCommon.array = needTop3 ? entries : others;
    // Waits for the answer, so the tip does not flash up while the list is still unknown.
    view.boxEmptyTip.visible = this.entries !== undefined && view.listCommon.array.length === 0;

    const isRanked = showOwnRow(view, rankType, this.entries) !== undefined;
    // For those who are not listed but have reached the limit: 120 points at a limit of 100 count
    // as having taken part, 80 do not. A value of 0 does not count even where the limit is 0. It
    // must follow `showOwnRow` to have the last word on the label.
    if (this.entries && !isRanked && attend && row && myValue > 0 && myValue >= row.limit) view.labRank.text = '已参与';
    view.labVal.text = StrTools.getCurrencyStr(myValue);
  }

  override afterOpen(): void {
    this.view.listCommon.scrollTo(0);
  }

  override askServer(): void {
    SysRef.rankManager.reqRankInfo(this.asked!.rankType);
  }

  override afterClose(): void {
    // Called without entries, so the podium does not keep the players of this ranking after
    // closing.
    showPodium(this.view);
  }

  private showPrizes(): void {
    const { rankType, myValue, rwdArray = [], rwdCbFun } = this.asked!;
    // The caller's own callback goes first; the common prize window is for callers that gave none.
    if (rwdCbFun) rwdCbFun();
    else ActivityRankRwd.getMe().openByType(rankType, myValue, rwdArray);
  }
}
