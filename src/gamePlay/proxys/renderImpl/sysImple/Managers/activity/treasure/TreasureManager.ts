/*
 * Lets the player make the treasure's draws in the order of their table. The number of draws
 * already made, `info.keyVal.length`, picks the next row, and from it come the cost, the prize
 * range and the dot. Paid-in money, in `info.value`, fills a track that shows which draws are
 * unlocked. A change of wealth or a new record redraws the panel, and an open list of past draws
 * is renewed with it.
 */
import { FontColor } from '#game/kyr/render/sysTools/comp/script/FontColor';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { julongUI } from '#ui/julongUI';
import { IntroPanel } from '../../Others/IntroPanel.ts';
import { RankID } from '../../rank/RankID.ts';
import { RankType } from '../../rank/RankType.ts';
import { CoinType } from '../../shop/CoinType.ts';
import type { ActFrameManager } from '../base/ActFrameManager.ts';
import { ActivityImpl } from '../base/ActivityImpl.ts';
import { ActivityRankPanel } from '../rank/ActivityRankPanel.ts';
import { TreasureCmd } from './TreasureCmd.ts';
import { TreasureRecordPanel } from './TreasureRecordPanel.ts';
import { TreasureTpl } from './TreasureTpl.ts';
import { trackFill } from './treasureTrack.ts';

const Text = { DRAWS_LEFT: 1656, DRAWN: 1657, HELP: 1658 } as const;

/** What is paid in unlocks draws, one after the other. Each costs diamonds, and brings a prize within a range that is shown. */
export class TreasureManager extends ActivityImpl<julongUI> {
  constructor(id: number, frame: ActFrameManager) {
    super(julongUI, id, frame, { atlas: 'huodong.json' });
  }

  override initManager(): void {
    // The dot and the button hang on amounts from `CoinType`, which can change without a new
    // record of the event.
    this.listen(ItemCmd.UPDATE_WEALTH, () => {
      this.refreshTip();
      this.redraw();
    });
  }

  get treasureTpls(): readonly TreasureTpl[] {
    return TreasureTpl.all;
  }

  /** The next draw, unless all have been made. */
  get nTpl(): TreasureTpl | undefined {
    // `keyVal` has an entry for each draw made: after 3 draws, index 3 is the fourth row. The
    // table has to stay in the order of the draws. Past its end the result is undefined, which the
    // panel takes as all done.
    return this.treasureTpls[this.info.keyVal.length];
  }

  get itemId(): number {
    return Number(this.actControlTpl.orther);
  }

  /**
   * Needs a row to draw, at least one unlocked draw, and enough diamonds for this row's cost.
   */
  override checkTip(): boolean {
    const { nTpl } = this;
    return (
      nTpl !== undefined && CoinType.getCoinNum(CoinType.TREASURE) > 0 && CoinType.getCoinNum(CoinType.YB) >= nTpl.cost
    );
  }

  override initPanel(): void {
    const { view } = this;
    view.btnSummon.on('tap', this, this.clickSummon);
    view.btnLog.on('tap', this, this.clickRecord);
    view.btnRank.on('tap', this, this.openRankPanel);
    view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(Text.HELP));
  }

  override renderPanel(): void {
    const { view, nTpl, itemId } = this;
    this.renderBanner(view);
    view.boxRange.visible = view.boxCost.visible = nTpl !== undefined;
    view.labDone.visible = !nTpl;
    view.imgMin.dataSource = nTpl && { dwBaseId: itemId, dwCount: nTpl.min };
    view.imgMax.dataSource = nTpl && { dwBaseId: itemId, dwCount: nTpl.max };
    view.labCost.text = nTpl?.cost ?? '';
    // State 1 marks a cost above the diamonds held, state 0 one that can be paid. With no draw
    // left the cost counts as 0, so the state is 0.
    FontColor.of(view.labCost).colorState = Number(CoinType.getCoinNum(CoinType.YB) < (nTpl?.cost ?? 0));
    view.labCnt.text = StrTools.toStr(Text.DRAWS_LEFT) + CoinType.getCoinNum(CoinType.TREASURE);
    view.labMoney.text = `${Number(this.info.value) / 100}元`;
    view.btnSummon.label = nTpl ? '抽奖' : '已抽满';
    // A lack of diamonds doesn't gray the button. It only shows in the color of the cost and in
    // the missing dot.
    view.btnSummon.gray = !nTpl || !CoinType.getCoinNum(CoinType.TREASURE);
    view.imgTip.visible = this.checkTip();
    this.renderAcceptTheAwardList();
    // he may have opened it while a draw was on its way
    TreasureRecordPanel.getMe().renew(this.record);
  }

  private renderAcceptTheAwardList(): void {
    const { listRwd, proVal, boxMax, panel } = this.view;
    const value = Number(this.info.value);
    const steps = this.treasureTpls.map(({ cnt, money }) => ({ cnt, money, value }));
    // Without rows there is no last step to show, and the widths below would come out wrong.
    if (!steps.length) return;
    // From the left edge of one cell to that of the next: a width of 100 and a gap of 20 make 120.
    const step = boxMax.width + listRwd.spaceX;
    // How far the list starts to the right of the bar. Bar lengths are measured from the bar's own
    // left edge, so this is added to them.
    const lead = listRwd.x - proVal.x;
    const goals = steps.map(({ money }) => money);
    // The bar is to end at the middle of a cell when its draw is reached, so the first stretch is
    // the lead and half a cell.
    const { length, next } = trackFill(goals, value, lead + boxMax.width / 2, step);
    listRwd.width = steps.length * step - listRwd.spaceX;
    listRwd.array = steps;
    // The full bar ends at the middle of the last cell. With 4 cells of 100, gaps of 20 and no
    // lead, the list is 460 wide and the bar 410, which is also 50 + 3 * 120 from `trackFill`.
    proVal.width = listRwd.width - boxMax.width / 2 + lead;
    proVal.value = length / proVal.width;
    boxMax.dataSource = steps.at(-1)!;
    // Leaves the last reached draw in view before the next one: for `next` 3 and a step of 120 it
    // scrolls to 240 plus the lead. Once all are reached it goes to the end.
    panel.horizontal.value = next < 0 ? panel.horizontal.max : Math.max(next - 1, 0) * step + lead;
  }

  clickSummon(): void {
    this.request(TreasureCmd.REQ_TREASURE_SUMMON, {});
  }

  private get record() {
    // Each entry of `keyVal` becomes a line, with its key and value put into the text.
    return { log: this.info.keyVal.map(({ key, val }) => ({ desc: StrTools.formatHTMLById(Text.DRAWN, [key, val]) })) };
  }

  clickRecord(): void {
    TreasureRecordPanel.getMe().open(this.record);
  }

  openRankPanel(): void {
    const prizes = RankType.getRankRwdByRankType(RankID.TREASURE);
    // The ranking goes by `value2`, not by the paid-in money in `value`.
    ActivityRankPanel.getMe().openByType(RankID.TREASURE, Number(this.info.value2), '', false, false, prizes);
  }
}
