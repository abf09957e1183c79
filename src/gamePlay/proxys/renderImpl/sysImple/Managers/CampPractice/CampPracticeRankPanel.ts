/*
 * Shows one leaderboard at a time and lets the player switch between boards. The type on show and
 * its entries belong together: opening or switching sets the type and drops the old entries before
 * the server is asked. initManager gives hearRanking a getter for the type and a setter for the
 * entries. Undefined entries mean that no answer has come, while an empty array is an answer
 * without players, and draw treats the two differently.
 */
import { paihangUI } from '#ui/paihangUI';
import { SysRef } from '../../SysRef.ts';
import { ActivityRankRwd } from '../activity/rank/ActivityRankRwd.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { pictureOf } from '../rank/boards.ts';
import { hearRanking } from '../rank/hearRanking.ts';
import type { RankEntry } from '../rank/RankEntry.ts';
import { RankType } from '../rank/RankType.ts';
import { showOwnRow, showPodium } from '../rank/rankViews.ts';
import { RankTpl } from '../rank/tpl/RankTpl.ts';

/** The rankings of the six camp trials, on a leaderboard of their own. */
export class CampPracticeRankPanel extends ManagerBase<paihangUI> {
  private boards: readonly RankTpl[] = [];
  private type: number = RankType.CAMP_WATER;
  /** Unknown until they have come. */
  private entries?: readonly RankEntry[];

  constructor() {
    super(paihangUI, { atlas: 'paihang.json', free: true, single: false });
  }

  override initManager(): void {
    hearRanking(
      this,
      () => this.type,
      (entries) => (this.entries = entries),
    );
  }

  openPanel(type: number): void {
    this.type = type;
    this.entries = undefined;
    this.openMe();
  }

  override initPanel(): void {
    const { listRankType, btnReward, imgTipRwd } = this.view;
    this.boards = RankTpl.all.filter(({ type }) => RankType.CAMP_RANK_TYPE.includes(type));
    imgTipRwd.visible = false;
    listRankType.selectHandler = (index) => {
      // An index without a board, such as the -1 that is set below, ends here.
      const board = this.boards[index];
      if (!board) return;
      // the buttons show which is chosen
      listRankType.selectedIndex = -1;
      // A tap on the board that is already shown neither clears it nor asks again.
      if (board.type !== this.type) this.turnTo(board.type);
    };
    btnReward.on('tap', this, () =>
      ActivityRankRwd.getMe().openByType(this.type, this.own.dwValue, RankType.getRankRwdByRankType(this.type), false),
    );
  }

  override afterOpen(): void {
    this.view.listRankType.scrollTo(this.boards.findIndex(({ type }) => type === this.type));
    this.view.listCommon.scrollTo(0);
  }

  override askServer(): void {
    SysRef.rankManager.reqRankInfo(this.type);
  }

  override afterClose(): void {
    this.entries = undefined;
    showPodium(this.view);
  }

  private turnTo(type: number): void {
    this.type = type;
    // Dropped before the redraw, or the rows of the former board would stand under the new title.
    this.entries = undefined;
    this.view.listCommon.scrollTo(0);
    this.redraw();
    this.askServer();
  }

  /** The player's floor and wave, listed or not. */
  private get own(): { dwValue: number; dwValue2: number } {
    // The place of the type in CAMP_RANK_TYPE serves as the camp's number, so the order of that
    // array matters. Without progress both values are 0.
    const progress = SysRef.campPrac.progressOf(RankType.CAMP_RANK_TYPE.indexOf(this.type));
    return { dwValue: progress?.floor ?? 0, dwValue2: progress?.maxwave ?? 0 };
  }

  override draw(): void {
    const { view, type, entries = [] } = this;
    const hasCome = this.entries !== undefined;
    const titleRes = this.boards.find((board) => board.type === type)?.titleRes ?? '0';
    if (titleRes !== '0') view.imgTitle.skin = pictureOf(`${titleRes}.png`);
    view.labTitle.text = RankType.getTitleStrByType(type);
    view.listRankType.array = this.boards.map((board) => ({
      selectBtn: { skin: pictureOf(board.optionRes), selected: board.type === type },
      tip: { visible: false },
    }));
    view.listCommon.array = showPodium(view, this.entries);
    view.boxEmptyTip.visible = hasCome && view.listCommon.array.length === 0;
    view.boxMyCommon.visible = hasCome;
    // When showOwnRow reports no row, the value comes from the player's own progress, with rank 0.
    if (!showOwnRow(view, type, entries)) view.labVal.text = RankType.getValStr({ ...this.own, type, rank: 0 });
  }
}
