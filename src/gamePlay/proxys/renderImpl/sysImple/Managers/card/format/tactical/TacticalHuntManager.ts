/*
 * Runs a page where the player draws tactics once, ten times or in bulk, with a milestone bar and
 * red dots. Bag, wealth, summon and level events go to checkTip, which asks the dots again and
 * redraws. A tap goes through drawFor to drawThings, and the server's result comes back to
 * handleRet, which plays the effect and then shows the prizes. Almost everything depends on the
 * row getter, which gives nothing until the table row and the server's state for it are both
 * there.
 */
import type { OperResult } from '#game/kyr/render/sysTools/OperResult';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { getFullResUrl } from '#game/resource/loader/ResType';
import type { SkEffect } from '#gamePlay/proxys/avatarImpl/animation/SkEffect';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { zhenfa5UI } from '#ui/zhenfa5UI';
import { SysRef } from '../../../../SysRef.ts';
import { ActGiftManager } from '../../../activity/ActGiftManager.ts';
import { ManagerBase } from '../../../ManagerBase.ts';
import { IntroPanel } from '../../../Others/IntroPanel.ts';
import { RDBinder } from '../../../redDot/RDBinder.ts';
import { RDType } from '../../../redDot/RDType.ts';
import { drawState, mayDrawInBulk, meansFor, showPrice } from '../../../summon/drawing.ts';
import { RuinsProPanel } from '../../../summon/RuinsProPanel.ts';
import { PrizeState, SummonCmd, SummonCode } from '../../../summon/SummonCmd.ts';
import { RateType, SummonType } from '../../../summon/SummonType.ts';
import { itemPrice, priceOf } from '../../../summon/summonRules.ts';
import { loopInfoOf, type Milestone } from '../../../summon/summonState.ts';
import { getLoopprizesTpl, summonRowOf } from '../../../summon/summonTables.ts';
import {
  affordsTen,
  areThingsBarred,
  checkCrazyCost,
  drawThings,
  paidLeft,
  showDrawn,
} from '../../../summon/thingDraws.ts';
import type { SummonTpl } from '../../../summon/tpl/SummonTpl.ts';
import { HuntPage } from '../../../turnTable/HuntPage.ts';
import { drawMilestoneBar } from '../../../turnTable/milestoneBar.ts';

/** In ms: from a result to its popup. */
const WAIT = { show: 1400, plain: 100 };
/** The global parameter with its packs, and the text under them. */
const GIFT = { packs: 1001, note: 1504 };
const BAR = { cellWidth: 109, fullWidth: 561 };

/** The draw of tactics, a page of the treasure hunt. Another draw of things derives from it, and changes the accessors. */
export class TacticalHuntManager extends ManagerBase<zhenfa5UI> {
  /**
   * Lives from afterOpen to afterClose; null while the page is closed.
   */
  private effect: SkEffect | null = null;

  constructor() {
    super(zhenfa5UI, { atlas: 'bowuguan.json', single: false });
  }

  get page(): HuntPage {
    return HuntPage.TACTICS;
  }
  get summonType(): number {
    return SummonType.TACTICAL_HUNT;
  }
  get summonProType(): number {
    return RateType.TACTICAL;
  }
  /**
   * Follows page, so a subclass that changes page gets the matching dot without changing this too.
   */
  get rdType(): number {
    return this.page.dot;
  }
  get isShowGift(): boolean {
    return true;
  }
  /** What stands in the circle. */
  get effectId(): number {
    return 1123;
  }
  /** Whether it plays "show" at a draw. */
  get isShowEffect(): boolean {
    return true;
  }
  get bgRes(): string {
    return 'bg_zf.jpg';
  }
  get titleRes(): string {
    return 'title_zfxb.png';
  }
  get introId(): number {
    return 2024;
  }

  override initManager(): void {
    SysRef.turnTableManager.addPage(this, this.page);
    this.onResult(SummonCmd.RET_SUMMON, SummonCode.DRAWN, this.handleRet);
    this.listen(
      [ItemCmd.UPDATE_BAG_ITEM, ItemCmd.UPDATE_WEALTH, UINotice.UPDATA_SUMMON_INFO, UINotice.PLAYER_LEVEL_CHANGE],
      this.checkTip,
    );
    // Two dots share one rule but differ on currency. The page's own dot counts it until the
    // page's view has been built, the one of the whole turntable until that has an open panel.
    RDBinder.watch(this, this.rdType, () => this.isDue(!this._uiInited));
    RDBinder.watch(this, RDType.TURN_TABLE, () => this.isDue(!SysRef.turnTableManager.openPanel));
  }

  // ---- how things stand ----

  /** Its row, once the server has said how the player's draws of it stand. */
  private get row(): SummonTpl | undefined {
    // Callers may rely on drawState().info having an entry for the countType of a row they got
    // here; renderRwdModule does so with its "!".
    const row = summonRowOf(this.summonType);
    return row && drawState().info[row.countType] && row;
  }

  private milestonesOf(row: SummonTpl): readonly Milestone[] {
    // Without a prize table there are no milestones, and the list and the bar are drawn from an
    // empty array.
    const prizes = getLoopprizesTpl(row.countType);
    return prizes ? loopInfoOf(drawState(), row, prizes).loopprize : [];
  }

  /** Currency is only worth a dot to somebody who hasn't looked yet. */
  private isDue(byCoins: boolean): boolean {
    const { row } = this;
    // A closed function or missing server state means no dot, whatever the player could afford.
    if (!row || !SysRef.funcopenManager.sysAvailable(this.page.funcId)) return false;
    const { free, items } = meansFor(row);
    // A free draw, ten items or a prize waiting to be collected lights the dot each time. With 9
    // items and neither of the others, it is left to byCoins and affordsTen.
    if (free || items >= 10 || this.milestonesOf(row).some(({ state }) => state === PrizeState.CAN)) return true;
    return byCoins && affordsTen(row);
  }

  private checkTip(): void {
    RDBinder.recheck(this);
    this.redraw();
  }

  // ---- the page ----

  override initPanel(): void {
    const { view } = this;
    view.imgBG.skin = getFullResUrl('uiCommon', this.bgRes);
    view.imgTitle.skin = getFullResUrl('uiAtlasClip', 'bowuguan', this.titleRes);
    view.btnGift.visible = this.isShowGift;
    // Ticking the bulk box changes the count, the price and the gray state of the second button,
    // so the page is drawn again.
    view.checkCrazy.on('change', this, this.redraw);
    view.btnExtract1.on('tap', this, () => this.drawFor(SummonType.ONE));
    view.btnExtract2.on('tap', this, () => this.drawFor(view.checkCrazy.selected ? SummonType.CRAZY : SummonType.TEN));
    view.btnPreview.on('tap', this, () => RuinsProPanel.getMe().showPanel(this.summonProType));
    view.btnTips.on('tap', this, () => IntroPanel.getMe().showIntro(this.introId));
    view.btnGift.on('tap', this, this.openGiftPanel);
    // isDue asks whether the page has been built, so the dots are asked again once it is.
    RDBinder.recheck(this);
  }

  override afterOpen(): void {
    // An effect that is still there is kept; a second one would lie on top of it, and the first
    // could no longer be disposed of.
    if (this.effect) return;
    this.effect = ResGetTools.playSkEffect(this.view.effect, this.effectId, 'loop', true)!;
    this.effect.onceEff = false;
    // Puts the effect back to "loop" when a motion stops, which is how the "show" that handleRet
    // starts gives way to the idle motion.
    this.effect.stopCb = (effect) => effect.changeMotion('loop', true, true);
  }

  override afterClose(): void {
    this.effect?.dispose();
    // Cleared so that the next opening makes a new effect, and so that a result arriving while the
    // page is closed doesn't touch a disposed one.
    this.effect = null;
  }

  override draw(): void {
    const { view, row } = this;
    // Both buttons stay disabled until there is a row. The rest of the page keeps its old contents
    // then, but the boxes with the state and the terms are hidden.
    view.btnExtract1.disabled = view.btnExtract2.disabled = !row;
    view.boxState.visible = view.boxTerms.visible = row !== undefined;
    if (!row) return;
    const { free, items } = meansFor(row);
    const item = itemPrice(row);
    view.icon.dataSource = item && { dwBaseId: item.id };
    view.labResCnt.text = StrTools.getCurrencyStr(items);
    view.imgTips.visible = items >= 10;
    // A row with dayTime 0 has no daily count to show, so its box is hidden and its text emptied.
    view.boxResCnt.visible = row.dayTime > 0;
    view.labCnt.text = row.dayTime ? paidLeft(row) : '';
    view.checkCrazy.visible = view.imgCrazy.visible = mayDrawInBulk();

    // Ticked, count and price both come from checkCrazyCost; otherwise it is ten draws at the
    // price that priceOf gives for the items in hand.
    const more = view.checkCrazy.selected ? checkCrazyCost(row) : { count: 10, price: priceOf(row, 10, items) };
    view.boxCost1.visible = !free;
    showPrice(view.boxCost1, priceOf(row, 1, items));
    showPrice(view.boxCost10, more.price);
    view.btnExtract1.label = free ? '免费一次' : '探宝1次';
    // A bulk count of 0 still reads as one draw on the label.
    view.btnExtract2.label = `探宝${more.count || 1}次`;
    // Gray is a matter of looks here: drawFor doesn't check it and passes the tap on to drawThings
    // as long as there is a row.
    view.btnExtract1.gray = areThingsBarred(row, SummonType.ONE);
    view.btnExtract2.gray = areThingsBarred(row, view.checkCrazy.selected ? SummonType.CRAZY : SummonType.TEN);
    this.renderRwdModule(row);
  }

  private renderRwdModule(row: SummonTpl): void {
    const { listRwd, proVal, labVal } = this.view;
    const milestones = this.milestonesOf(row);
    const goals = milestones.map(({ level }) => level);
    const count = drawState().info[row.countType]!.instime;
    // The first milestone not yet reached, or -1 when none is left. With levels 10, 30 and 50 and
    // a count of 20, where the first is reached, next is 1 and the text sets 20 against 50.
    const next = milestones.findIndex(({ state }) => state === PrizeState.CANNOT);
    listRwd.array = milestones;
    // The goal is the level of the last milestone, 0 when there are none.
    labVal.text = StrTools.progress(count, goals.at(-1) ?? 0);
    drawMilestoneBar(proVal, listRwd, { goals, count, next, ...BAR });
  }

  private openGiftPanel(): void {
    // The parameter is a list of ids joined by "|": "11|12" becomes [11, 12].
    ActGiftManager.getMe().open(this.getGpS(GIFT.packs).split('|').map(Number), true, 'img_dxlb.png', GIFT.note);
  }

  // ---- drawing ----

  private drawFor(counttype: number): void {
    const { row } = this;
    if (row) drawThings(row, counttype);
  }

  private handleRet(result: OperResult): void {
    // Results of other kinds of draw come by the same command and code, so p1 has to match this
    // page's type.
    if (Number(result.p1) !== this.summonType) return;
    // Without an effect, because a subclass turned it off or the page is closed, there is nothing
    // to wait for and the popup follows after 100 ms instead of 1400.
    const effect = this.isShowEffect ? this.effect : null;
    effect?.changeMotion('show', false, true);
    showDrawn(result, effect ? WAIT.show : WAIT.plain);
  }
}
