/*
 * Shows one of two rankings by the selected tab, with either the places or the prizes in view.
 * Opening the page or changing the tab drops the old list; the request names the tab's `rankType`,
 * and `hearRanking` stores the entries that come back. Until then `_rankList` is undefined, which
 * is not the same as an empty ranking. The player's own row and prize are worked out from that
 * list and from his local count.
 */
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { kaifuhuodongzi3UI } from '#ui/kaifuhuodongzi3UI';
import { SysRef } from '../../../SysRef.ts';
import { IntroPanel } from '../../Others/IntroPanel.ts';
import { hearRanking } from '../../rank/hearRanking.ts';
import { isOwn, type RankEntry } from '../../rank/RankEntry.ts';
import { RankID } from '../../rank/RankID.ts';
import type { ActFrameManager } from '../base/ActFrameManager.ts';
import { ActivityImpl } from '../base/ActivityImpl.ts';
import type { ActivityDetailTpl } from '../tpl/ActivityDetailTpl.ts';

const Text = { RULES: 1262, BY_PLACE: 1272 };

/** By their tabs. `subType` is that of their prizes' rows. */
const MATCHES = [
  {
    name: '召唤竞赛',
    rankType: RankID.GAOJI_CHOUKA,
    subType: 1,
    title: '累计召唤次数',
    // Called at drawing time, so the number is current; it is used only while the player has no
    // entry in the list.
    own: () => SysRef.summonMain.getSummonCntByType(),
  },
  {
    name: '爬塔竞赛',
    rankType: RankID.TTT_TOP,
    subType: 2,
    title: '通关层数',
    own: () => SysRef.practiceTower.topFloor,
  },
];

/** What stands for the places in the player's own prize, where he has none. */
const Unplaced = { ATTENDED: 0, ABSENT: -1 };

/** Who summons most, and who climbs highest. It only shows: the server ranks, and mails the prizes. */
export class NewSerMatch extends ActivityImpl<kaifuhuodongzi3UI> {
  /** Unknown until the server has answered. */
  private _rankList?: readonly RankEntry[];
  /**
   * Kept when the tab changes, so the same side stays in view for the other match.
   */
  private showsPrizes = false;

  constructor(id: number, frame: ActFrameManager) {
    super(kaifuhuodongzi3UI, id, frame);
  }

  override initManager(): void {
    // The type is passed as a function because it follows the selected tab.
    hearRanking(
      this,
      () => this.match.rankType,
      (entries) => (this._rankList = entries),
    );
  }

  override infoUpdate(): void {
    if (this.isOpen) this.askServer();
  }

  private get match() {
    // An index without a match, such as -1, falls back to the first.
    return MATCHES[this.view.tabNewSerMatch.selectedIndex] ?? MATCHES[0]!;
  }

  override initPanel(): void {
    const { tabNewSerMatch, labDesc, btnRank, btnRwd, btnIntro } = this.view;
    labDesc.text = StrTools.toStr(Text.BY_PLACE);
    tabNewSerMatch.on('change', this, () => {
      // A change while the page isn't open neither asks the server nor draws.
      if (!this.isOpen) return;
      // Cleared before the redraw in `turn`; otherwise the entries of the former match would stand
      // under the new name until the answer comes.
      this._rankList = undefined;
      this.renderAD();
      this.turn(this.showsPrizes);
    });
    btnRank.on('tap', this, () => this.turn(false));
    btnRwd.on('tap', this, () => this.turn(true));
    btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(Text.RULES));
  }

  override preOpen(): void {
    this._rankList = undefined;
    this.view.tabNewSerMatch.selectedIndex = 0;
  }

  private turn(toPrizes: boolean): void {
    this.showsPrizes = toPrizes;
    // Asked on each turn, also towards the prizes, because the player's own prize depends on his
    // place.
    this.askServer();
    this.redraw();
  }

  override askServer(): void {
    SysRef.rankManager.reqRankInfo(this.match.rankType);
  }

  override renderAD(): void {
    // The banner's name comes from the first prize row of the match; without one the picture is
    // emptied.
    const banner = this.rowsOf(this.match.subType)[0]?.key3;
    this.view.imgAD.resID = banner ? `${banner}.jpg` : '';
  }

  override renderPanel(): void {
    const { view, match, showsPrizes } = this;
    const prizes = this.rowsOf(match.subType);
    const placed = this._rankList?.find(isOwn);
    // -1 stands for no place, and `ownPrize` relies on it being negative.
    const rank = placed?.rank ?? -1;
    // what he does on the day after no longer counts
    const dwValue = placed ? Number(placed.dwValue) : match.own();
    view.labName.text = match.name;
    view.labTitle.text = match.title;
    view.btnRank.selected = !showsPrizes;
    view.btnRwd.selected = showsPrizes;
    view.boxRank.visible = !showsPrizes;
    view.boxRwd.visible = showsPrizes;
    view.listRank.array = this._rankList ?? [];
    view.listRwd.array = prizes;
    // Hidden until the answer is there, so that a player isn't shown as unplaced too early. An
    // empty list counts as an answer.
    view.boxMyRank.visible = view.boxMyRwd.visible = this._rankList !== undefined;
    const own = { guid: LoginInfo.loginOnlyID, szName: StrTools.cutSrvSuffix(LoginInfo.loginRole) };
    view.boxMyRank.dataSource = { ...own, type: match.rankType, rank, dwValue };
    view.boxMyRwd.dataSource = ownPrize(prizes, rank, dwValue);
  }
}

function ownPrize(prizes: readonly ActivityDetailTpl[], rank: number, value: number) {
  // Both ends belong to the range: a row with `key1` 4 and `key2` 10 covers places 4 to 10.
  const placed = prizes.find(({ key1, key2 }) => key1 <= rank && rank <= key2);
  if (placed) return { key1: placed.key1, key2: placed.key2, rwd: placed.rwd, rank };
  // Without a place but with a value above 0 he gets the last row's prize: rank -1 and value 30
  // give `key1` 0 with those items. Rank -1 and value 0 give `key1` -1 and no items.
  const last = rank < 0 && value > 0 ? prizes.at(-1) : undefined;
  return { key1: last ? Unplaced.ATTENDED : Unplaced.ABSENT, key2: 0, rwd: last?.rwd ?? [] };
}
