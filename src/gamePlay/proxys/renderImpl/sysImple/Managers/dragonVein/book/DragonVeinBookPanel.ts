/*
 * Shows the reward levels of the dragon vein track with its points, countdown and overflow, and
 * leads to buying the book, buying points and two help texts. The reward manager holds the levels
 * and claims them; this panel reads them afresh through levels at each use. Reward messages and
 * changes of the points both run changed, which redraws the panel and rechecks the red dot.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { longmai6UI } from '#ui/longmai6UI';
import { SysRef } from '../../../SysRef.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { RDBinder } from '../../redDot/RDBinder.ts';
import type { RewardBox } from '../../reward/RewardBox.ts';
import { RewardCmd } from '../../reward/RewardCmd.ts';
import { RewardType } from '../../reward/RewardType.ts';
import { isClaimable, isComplete, scrollIndexOf, type TrackLevel } from '../../reward/trackRules.ts';
import { pointsOf, ResetCountdown, showActivation } from '../../reward/trackView.ts';
import { CoinType } from '../../shop/CoinType.ts';
import { MineParam } from '../DragonVeinCmd.ts';
import { DragonVeinData } from '../DragonVeinData.ts';
import { MineDot, watchMineDot } from '../mineDots.ts';
import { overflowOf } from '../mineRules.ts';
import { ATLAS, param } from '../mineView.ts';
import { DragonVeinBookBuyPanel } from './DragonVeinBookBuyPanel.ts';
import { BOOK_TEXTS, BookTip, DragonVeinBookTips } from './DragonVeinBookTips.ts';

const TYPE = RewardType.DRAGON_VEIN;

/** The war book: the reward track of a season of the mines. */
export class DragonVeinBookPanel extends ManagerBase<longmai6UI> {
  private readonly rows: RewardBox[] = [];
  private countdown!: ResetCountdown;

  constructor() {
    super(longmai6UI, { atlas: ATLAS, free: true });
  }

  override initManager(): void {
    this.listen(RewardCmd.MSG_INFO, this.changed);
    // The notice carries the type of wealth, and only LICENCE_SCORE, the points of this track,
    // leads to a redraw.
    this.listen(UINotice.UPDATE_WEALTH, ({ type }) => type === CoinType.LICENCE_SCORE && this.changed());
    watchMineDot(this, MineDot.BOOK, () => SysRef.dragonVeinManager.getIsFunOpen() && this.levels.some(isClaimable));
  }

  private changed(): void {
    this.redraw();
    this.checkTip();
  }

  checkTip(): void {
    RDBinder.recheck(this);
  }

  private get levels(): TrackLevel[] {
    return SysRef.rewardManager.levelsOf(TYPE);
  }

  override initPanel(): void {
    const { view } = this;
    const tips = DragonVeinBookTips.getMe();
    this.countdown = new ResetCountdown(view.labTimeStr, view.labTime);
    view.btnAct.on('tap', this, () => DragonVeinBookBuyPanel.getMe().openPanel());
    view.btnBuy.on('tap', this, () =>
      SysRef.rewardManager.buyPoints(this.levels[0]?.tpl, param(MineParam.POINTS_ITEM)),
    );
    view.btnTask.on('tap', this, () =>
      tips.open({ arr: DragonVeinData.getTasks().map(({ desc }) => desc), type: BookTip.TASKS }),
    );
    view.btnGo.on('tap', this, () =>
      tips.open({ arr: BOOK_TEXTS.map((id) => StrTools.toStr(id)), type: BookTip.BOOK }),
    );
  }

  override draw(): void {
    const { view, levels, rows } = this;
    // With no levels both are undefined, which hides the points button and leaves the overflow at
    // 0.
    const [first, last] = [levels[0], levels.at(-1)];
    view.imgScore.resID = CoinType.getCoinResId(CoinType.LICENCE_SCORE);
    view.labScore.text = StrTools.getCurrencyStr(pointsOf(TYPE));
    view.btnBuy.visible = Boolean(first?.tpl.buyResPrice);
    view.btnBuy.gray = isComplete(levels, param);
    showActivation(view.btnAct, first);
    this.countdown.show(SysRef.rewardManager.stateOf(TYPE));
    // Rows are reused between draws. With 5 rows and 3 levels, splice(3) cuts the last two out of
    // the array and they are destroyed; with 3 rows and 5 levels nothing is cut and the next loop
    // creates the missing two.
    for (const row of rows.splice(levels.length)) row.destroy();
    for (const [at, level] of levels.entries()) {
      rows[at] ??= view.vRwd.addChildAt(view.listTask.createCell() as RewardBox, at);
      rows[at].dataSource = { ...level, man: this, zOrder: 0 };
    }
    // Overflow is worked out only when the last level is paid for; until then the box gets 0.
    view.boxTask.dataSource = last?.pay ? overflowOf(last.score, last.tpl.con, param) : 0;
  }

  override afterOpen(): void {
    // Scrolls by whole rows: index 4 with rows 100 high gives 400. Without any rows the height
    // counts as 0 and the list stays at the top.
    this.view.pRwd.vertical.value = scrollIndexOf(this.levels) * (this.rows[0]?.height ?? 0);
  }

  reqAll(): void {
    SysRef.rewardManager.claim(this.levels);
  }
}
