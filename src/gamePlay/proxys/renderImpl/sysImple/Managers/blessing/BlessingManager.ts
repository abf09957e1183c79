/*
 * Keeps the player's blessing as the server last told it, passes its bonus on to the heroes'
 * attributes, and runs the page where level and grade are raised. Each blessing message replaces
 * the state, after which the red dots are checked and the page is redrawn. One calculation of the
 * next step serves the dots, the page and the request alike. Requests never change the state
 * themselves; only the message that follows does.
 */
import type { pbBlessingSaveData } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { PfApi } from '#pf/PfApi';
import { zhufuUI } from '#ui/zhufuUI';
import { SysRef } from '../../SysRef.ts';
import type { GrowingAttr } from '../attr/AttrCellA.ts';
import { AttrProviders } from '../card/AttrProviders.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { IntroPanel } from '../Others/IntroPanel.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { genType } from '../redDot/RDType.ts';
import { CoinType } from '../shop/CoinType.ts';
import { nameOf } from '../shop/money.ts';
import { ItemTips } from '../tips/ItemTips.ts';
import { ThronePage } from '../yingxiongwangzuo/YingXiongWangZuo.ts';
import { BlessGradePanel } from './BlessGradePanel.ts';
import { BlessingAction, BlessingCmd, BlessingItem } from './BlessingCmd.ts';
import { BlessStonePanel } from './BlessStonePanel.ts';
import { BlessTipPanel } from './BlessTipPanel.ts';
import type { Blessing } from './blessingRules.ts';
import { blessedAttrs, blessingBonus, boostsOf, nextStoneStep } from './blessingRules.ts';
import { BlessingGradeTpl } from './tpl/BlessingGradeTpl.ts';
import { BlessingLevTpl } from './tpl/BlessingLevTpl.ts';

const Text = {
  LEVEL_UP: 12,
  TOO_LITTLE: 33,
  HELP: 829,
  TOP_LEVEL: 853,
  TOP_GRADE: 854,
  GRADE_UP: 857,
  LEVEL: 1273,
} as const;
const Dot = {
  GRADE: genType(FunID.BLESSING, 0, 1),
  LEVEL: genType(FunID.BLESSING, 0, 3),
  STONE: genType(FunID.BLESSING, 0, 4),
} as const;

/** With the stars of all heroes that count for its grade. */
type State = Blessing & { maxStar: number };
/**
 * Stands for "nothing received yet" and is recognised by identity, so a real state that is all
 * zeros still counts as received. It must not be changed in place.
 */
const UNTOLD: State = { lev: 0, grade: 0, stone: 0, maxStar: 0 };

/** The blessing that lies on all of the player's heroes, and its page at the throne. */
export class BlessingManager extends ManagerBase<zhufuUI> {
  /**
   * Replaced as a whole by takeState; the grade and stone windows read it from here.
   */
  state = UNTOLD;

  constructor() {
    super(zhufuUI, { funcId: FunID.BLESSING });
  }

  override initManager(): void {
    SysRef.yingxiongwangzuo.addPage(this, ThronePage.BLESSING);
    this.listen(BlessingCmd.MSG_BLESS, this.takeState);
    // The reply only yields a notice for its result code. The new numbers arrive with MSG_BLESS.
    this.listen(BlessingCmd.REQ_OPER, ({ ret }) => SendMsgTools.msgByOper(BlessingCmd.REQ_OPER, ret));
    // Experience and stones are held outside the state, so a step can come within reach without
    // any blessing message.
    this.listen([UINotice.BLESS_EXP_CHANGE, ItemCmd.UPDATE_WEALTH, ItemCmd.UPDATE_BAG_ITEM], this.checkTip);
    RDBinder.watch(this, Dot.LEVEL, () => this.isAwake && this.stepOf(true).isReached);
    RDBinder.watch(this, Dot.GRADE, () => this.isAwake && this.stepOf(false).isReached);
    RDBinder.watch(this, Dot.STONE, () => this.isAwake && this.canUseStones());
    for (const dot of Object.values(Dot)) RDBinder.lightAlso(dot, ThronePage.BLESSING.dot);
  }

  private takeState({ blessingLv, blessingRank, useStoneNum, heroMaxStar }: pbBlessingSaveData): void {
    this.state = { lev: blessingLv, grade: blessingRank, stone: useStoneNum, maxStar: heroMaxStar };
    // The state has to be set before this and before checkTip, since the bonus, the dots and the
    // page are all worked out from it.
    AttrProviders.setOwned(blessingBonus, { blessing: this.state });
    this.checkTip();
  }

  /**
   * For changes that can affect both the dots and the page; it runs without regard to which of
   * them did change.
   */
  checkTip(): void {
    RDBinder.recheck(this);
    this.redraw();
  }

  /**
   * Before the first message the zeros of UNTOLD could make a step look reachable, so nothing
   * lights up until a state has come and the function is open.
   */
  private get isAwake(): boolean {
    return this.state !== UNTOLD && SysRef.funcopenManager.sysAvailable(FunID.BLESSING);
  }

  /** The next level or grade. At the top nothing is needed. */
  private stepOf(isLev: boolean): { have: number; need?: number; isReached: boolean } {
    const { lev, grade, maxStar } = this.state;
    const have = isLev ? CoinType.getCoinNum(CoinType.BLESS_EXP) : maxStar;
    // peek finds no row beyond the last one, which leaves need undefined and marks the top. At
    // level 4 with 250 experience and a row for level 5 that asks for 300, the result is have 250,
    // need 300, not reached.
    const need = isLev ? BlessingLevTpl.peek(lev + 1)?.reqExp : BlessingGradeTpl.peek(grade + 1)?.reqStar;
    return { have, need, isReached: need !== undefined && have >= need };
  }

  /**
   * Two separate conditions: the grade must allow the step, and the bag must hold its cost. When
   * no step is left, the comparison with true fails and the cost isn't read.
   */
  canUseStones(): boolean {
    const step = nextStoneStep(this.state);
    return step?.allowed === true && CoinType.getItemNum(this.getGpV(BlessingItem.STONE)) >= step.cost;
  }

  // ---- the page ----

  get isLev(): boolean {
    // The tab itself is the only record of what is open: index 0 is the level, any other the
    // grade. It needs the view, so the dots use stepOf with a fixed argument instead.
    return this.view.tabBless.selectedIndex === 0;
  }

  override initPanel(): void {
    const { view } = this;
    if (PfApi.getMe().wxApp) {
      // In the WeChat app the three buttons move down by the height of one of them. It happens
      // once here, as repeating it with each draw would push them further every time.
      for (const button of [view.btnIntro, view.btnGrade, view.btnStone]) button.top! += view.btnIntro.height;
    }
    view.imgStone.resID = CoinType.getItemIcon(this.getGpV(BlessingItem.STONE));
    view.tabBless.on('change', this, this.redraw);
    view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(Text.HELP));
    view.btnGrade.on('tap', this, () => BlessGradePanel.getMe().openMe());
    view.btnStone.on('tap', this, () => BlessStonePanel.getMe().openMe());
    view.btnUp.on('tap', this, this.reqUp);
    // On the grade tab the picture is a star and not an item, so there is no tip to open.
    view.imgCost.on('tap', this, () => this.isLev && ItemTips.getMe().openId(this.getGpV(BlessingItem.EXP)));
    RDBinder.bindRD(view.imgTipLev, Dot.LEVEL);
    RDBinder.bindRD(view.imgTipGrade, Dot.GRADE);
    RDBinder.bindRD(view.imgTipStone, Dot.STONE);
  }

  override preOpen(): void {
    // Set before the page is drawn, so it opens on the level whatever tab was left open.
    this.view.tabBless.selectedIndex = 0;
  }

  override afterOpen(): void {
    BlessTipPanel.getMe().presentNewHeroes();
  }

  override draw(): void {
    const { view, isLev, state } = this;
    const { have, need, isReached } = this.stepOf(isLev);
    // The highest level is taken from the last row of the table, which therefore has to be in
    // ascending order. Level 12 of 200 reads 12/200.
    view.labLev.text = StrTools.toStr(Text.LEVEL, [`${state.lev}/${BlessingLevTpl.all.at(-1)!.level}`]);
    view.labGrade.text = state.grade;
    view.labStone.text = state.stone;
    view.listAttr.array = this.attrRows();
    // At the top there is no need to show a cost, so box and button give way to the text that says
    // so. The 0 put in for need further down then stays out of sight.
    view.boxCost.visible = view.btnUp.visible = need !== undefined;
    view.labFull.text = need === undefined ? StrTools.toStr(isLev ? Text.TOP_LEVEL : Text.TOP_GRADE) : '';
    view.labCost.text = StrTools.heldOf(have, need ?? 0);
    view.labStar.visible = !isLev;
    view.imgCost.skin = isLev
      ? getFullResUrl('icon', CoinType.getItemIcon(this.getGpV(BlessingItem.EXP)))
      : getFullResUrl('uiACBase', 'img_star.png');
    view.btnUp.label = StrTools.toStr(isLev ? Text.LEVEL_UP : Text.GRADE_UP);
    view.imgTipUp.visible = this.isAwake && isReached;
    // The mark and the gray of the button are opposites, both taken from the same test.
    view.btnUp.gray = !view.imgTipUp.visible;
    view.btnStone.disabled = view.btnGrade.disabled = !this.isAwake;
  }

  /** What it gives, then its boosts; the open tab says what its next step adds to the one or the other. */
  private attrRows(): GrowingAttr[] {
    const { state, isLev } = this;
    const boosts = boostsOf(state);
    // On the grade tab this is empty, so no attribute gets a next value: a comparison with
    // undefined is false. On the level tab, 100 now and 120 a level later shows 120 as the next
    // value.
    const next = AttrType.arr2Dic(isLev ? blessedAttrs({ ...state, lev: state.lev + 1 }) : []);
    // Read from the row of the present grade, not of the one after it. On the level tab the boosts
    // stand without a next value.
    const moreBoost = isLev ? undefined : BlessingGradeTpl.peek(state.grade)?.showAttrDic;
    // Boosted types go in with 0, which adds nothing to what the blessing gives.
    const given = AttrType.combineAttrs(
      blessedAttrs(state),
      boosts.map(({ type }) => ({ type, value: 0 })),
    );
    return [
      // after the last level there is less
      ...given.map(({ type, value }) => ({ type, value, nextValue: next[type]! > value ? next[type] : undefined })),
      ...boosts.map((boost) => ({ ...boost, spe: true, nextvalue: moreBoost?.[boost.type] })),
    ].map((row) => ({ ...row, noPos: true }));
  }

  /**
   * Works for whichever tab is open. The step is tested again here, so a request goes out only
   * when the need is met, whatever the button looks like; otherwise the notice names what is
   * lacking, the experience or the heroes' stars.
   */
  private reqUp(): void {
    const action = this.isLev ? BlessingAction.LEVEL : BlessingAction.GRADE;
    if (this.stepOf(this.isLev).isReached) this.request(BlessingCmd.REQ_OPER, { action });
    else SendMsgTools.msgByID(Text.TOO_LITTLE, [this.isLev ? nameOf(CoinType.BLESS_EXP) : '英雄总星级']);
  }
}
