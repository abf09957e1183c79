/*
 * Runs the page on which the player draws from two tabs, and sends what he asks for there. A
 * server message is kept by refrehInfo, which then redraws the page and rechecks the red dots,
 * while the drawing methods take their counts from drawState. A tap goes to reqSummon, where
 * planOnTab settles how the draw is paid and carryOut acts on that. The result comes back to
 * handlerRet, which hands it to the reveal panel with a way to call reqSummon again. The time in
 * sentAt, set by reqSummon and by a confirmed purchase, keeps requests apart.
 */
import { clock, type Touch } from '#engine';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { SaveDataEnum } from '#game/kyr/login/SavedData';
import type { pbChoukaData } from '#game/kyr/netconnection/command';
import { RoundGauge } from '#game/kyr/render/sysTools/comp/RoundGauge';
import { TabNav } from '#game/kyr/render/sysTools/comp/TabNav';
import type { OperResult } from '#game/kyr/render/sysTools/OperResult';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import type { PlayerUIRole } from '#gamePlay/proxys/avatarImpl/role/PlayerUIRole';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { AdPos } from '#pf/AdPos';
import { zhaohuanUI } from '#ui/zhaohuanUI';
import { isMeant } from '../../isMeant.ts';
import { SysRef } from '../../SysRef.ts';
import { CardCmd } from '../card/CardCmd.ts';
import { ModelType } from '../card/ModelType.ts';
import { FuncOpenManager } from '../funcOpen/FuncOpenManager.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { AdvCmd, AdvType } from '../Others/AdvCmd.ts';
import { CostMessageBox } from '../Others/CostMessageBox.ts';
import { MessageBox } from '../Others/MessageBox.ts';
import { showWherePaid } from '../recharge/showWherePaid.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { CoinType } from '../shop/CoinType.ts';
import {
  askToMakeRoom,
  bulkTerms,
  carryOut,
  drawnIn,
  drawState,
  isBarred,
  isCapped,
  isTooQuick,
  listDrawn,
  mayDrawInBulk,
  mayDrawWithPoints,
  meansFor,
  type PaidDraw,
  sendDraw,
  showPrice,
} from './drawing.ts';
import { HallTab, SummonDot } from './hall.ts';
import { SummonAniPanel } from './SummonAniPanel.ts';
import { PrizeState, SummonCmd, SummonCode, SummonParam, WISH_PLACES } from './SummonCmd.ts';
import { SummonIntegralPanel } from './SummonIntegralPanel.ts';
import { SummonLoopprizePanel } from './SummonLoopprizePanel.ts';
import { SummonProManager } from './SummonProManager.ts';
import { isOfSummonTab, SummonType } from './SummonType.ts';
import { bindSacrificeBox } from './sacrificeBox.ts';
import { bulkOffer, coinOf, coinPrice, itemPrice, planOnTab, priceOf, tenAreDue } from './summonRules.ts';
import { drawsToGuarantee, loopInfoOf } from './summonState.ts';
import { getLoopprizesTpl, summonRowOf } from './summonTables.ts';
import type { SummonTpl } from './tpl/SummonTpl.ts';

const { INTEGRAL, FRIENDSHIP, ADVANCE, ONE, TEN, CRAZY } = SummonType;
/** The kind that each tab shows. */
const TABS: readonly number[] = [FRIENDSHIP, ADVANCE];
/**
 * Comes to 1 with the present order. The order of TABS has to match the tabs in the view, because
 * a selected index is looked up in it directly.
 */
const FIRST_TAB = TABS.indexOf(ADVANCE);
/** How soon a draw may follow another, in ms. */
const PAUSE = 1000;
/** Summon points have their own place on the screen. */
const POINTS_ITEM = 701013;

const Text = {
  TOO_QUICK: 56,
  TODAY: 161,
  UNTIL_WISHES: 166,
  FREE: 167,
  DRAWS: 170,
  WISHES_LOCKED: 177,
  ABOUT_BULK: 1380,
  GUARANTEE: 1591,
  GUARANTEE_IN_FULL: 1592,
} as const;

const isSaved = (slot: number) => Boolean(LoginInfo.savedData.getSaveData(slot));
const save = (type: number, data: boolean) => LoginInfo.savedData.changeData([{ type, data }]);

/** The first page of the summon hall: the friendship summon and the advanced one. */
export class SummonManager extends ManagerBase<zhaohuanUI> {
  /** The server's last word as it came. The hall has it in a handier form. */
  summonInfo?: pbChoukaData;
  /**
   * Minus infinity makes the time since the last draw infinite, so the first request is never held
   * back by PAUSE.
   */
  private sentAt = Number.NEGATIVE_INFINITY;
  /**
   * The model is kept beside its figure so that drawFigure can tell whether a redraw needs a new
   * one.
   */
  private figure?: { model: number; role: PlayerUIRole };
  private pointsGauge!: RoundGauge;

  constructor() {
    super(zhaohuanUI, { atlas: 'zhaohuan.json', free: true });
  }

  override initManager(): void {
    const hall = SysRef.summonMain;
    this.setMasterManager(hall);
    TabNav.addCoInfo('tabSummonMain', HallTab.SUMMON, this, 'boxSummon', () => this.mayOpen(), hall);

    this.listen(SummonCmd.MSG_SUMMON, this.refrehInfo);
    // What the player holds, his level and the open functions decide prices, locks and dots as
    // much as the draws do, so these events lead to the same refresh.
    this.listen(
      [
        ItemCmd.UPDATE_BAG_ITEM,
        ItemCmd.UPDATE_WEALTH,
        UINotice.PLAYER_LEVEL_CHANGE,
        UINotice.FUNC_CONDITION_INITED,
        AdvCmd.UPDATE_INFO,
        CardCmd.RET_BUY_BAG,
      ],
      this.refresh,
    );
    // The hall listens for the same result number. Each handler sorts by the type in p1 and drops
    // what isn't its own.
    this.onResult(SummonCmd.RET_SUMMON, SummonCode.DRAWN, this.handlerRet);
    this.onResult(SummonCmd.RET_SUMMON, SummonCode.HEROES_FULL, askToMakeRoom);

    // A dot needs something to take and room under the cap: a free single draw counts only while
    // ONE isn't capped, and ten that are due only while TEN isn't.
    const tempts = (type: number) => {
      const row = this.getTpl(type);
      const means = meansFor(row);
      return (means.free && !isCapped(row, ONE)) || (tenAreDue(row, means) && !isCapped(row, TEN));
    };
    FuncOpenManager.bindGuideOtherCond(FunID.SUMMON, () => meansFor(this.getTpl(ADVANCE)).free);
    const dots: [number, () => boolean][] = [
      [SummonDot.POINTS, () => mayDrawWithPoints() && drawState().points >= this.pointsPrice],
      [SummonDot.FRIENDSHIP, () => tempts(FRIENDSHIP)],
      [SummonDot.ADVANCE, () => tempts(ADVANCE)],
    ];
    for (const [dot, isDue] of dots) {
      // Until the first server message there are no counts to judge by, so the dot stays dark and
      // isDue isn't even asked.
      RDBinder.watch(this, dot, () => this.summonInfo !== undefined && isDue());
      RDBinder.lightAlso(dot, SummonDot.SUMMON_TAB);
    }
  }

  // ---- what it hears ----

  private refrehInfo(data: pbChoukaData): void {
    // Has to be stored before the refresh, because the dots that it rechecks stay dark while
    // summonInfo is undefined.
    this.summonInfo = data;
    this.refresh();
    // The window with the milestones shows what it was last given, so it gets the new counts by
    // hand, and only if it shows the kind of the present tab. isOpen is tested first because shown
    // reads the tab from the view.
    if (this.isOpen && SummonLoopprizePanel.getMe().isFor(this.shown.type)) this.showLoopPrizes();
    this.sendCall(UINotice.SUMMON_CHANGE, data);
  }

  private refresh(): void {
    this.redraw();
    RDBinder.recheck(this);
  }

  private handlerRet(result: OperResult): void {
    const type = Number(result.p1);
    if (!isOfSummonTab(type)) return;
    // Goes through reqSummon, so a repeat is planned anew: if the first draw was free, the next
    // may cost items or currency.
    const again = () => this.reqSummon(result.p3, type);
    SummonAniPanel.getMe().showPanel(result, { again, list: () => this.openItem(result) });
  }

  openItem(result: OperResult): void {
    // Only this list leaves the points out. The reveal panel gets the result unfiltered.
    const items = drawnIn(result).filter(({ dwBaseId }) => dwBaseId !== POINTS_ITEM);
    const type = Number(result.p1);
    listDrawn(this.getTpl(type), items, result.p3, () => this.reqSummon(result.p3, type));
  }

  // ---- what it knows ----

  getTpl(type: number): SummonTpl {
    // The type must have a row. For an unknown one this returns undefined in spite of its type,
    // and the caller fails at the first field that it reads.
    return summonRowOf(type)!;
  }

  get pointsPrice(): number {
    return coinPrice(this.getTpl(INTEGRAL))!.amount;
  }

  /** The sign of the hero in each place of the wish list, or 0. */
  get wishSlots(): number[] {
    const signs = drawState().wishes[ADVANCE];
    // Pads or cuts to WISH_PLACES: a list with the single sign 5 gives 5, 0, 0, and no list at all
    // gives three zeros.
    return Array.from({ length: WISH_PLACES }, (_, i) => signs?.[i] ?? 0);
  }

  getWishOpenBySummonType(type: number): boolean {
    return this.drawsUntilWishes(type) <= 0;
  }

  private drawsUntilWishes(type: number): number {
    // Counted by countType, so kinds that share one also share their progress. If 30 draws are
    // needed, 12 made leave 18, and 35 made leave -5, which counts as open.
    const made = SysRef.summonMain.getSummonCntByType(this.getTpl(type).countType);
    return this.getGpV(SummonParam.DRAWS_FOR_WISHES) - made;
  }

  /** Whether weak heroes of the advanced summon are given up as they come. */
  get autoMelt(): boolean {
    // Before the page is built there is no box to read, and nothing is given up. A tick also
    // counts for nothing while the function is locked, since the box is hidden then.
    return this._uiInited && this.mayMelt && this.view.checkBack.selected;
  }

  private get mayMelt(): boolean {
    return SysRef.funcopenManager.sysAvailable(FunID.AUTOSACRIFICE);
  }

  private get shown(): SummonTpl {
    // An index outside the tabs, such as -1 for none selected, falls back to the advanced summon.
    return this.getTpl(TABS[this.view.tabSummon.selectedIndex] ?? ADVANCE);
  }

  // ---- what it shows ----

  override initPanel(): void {
    const { view } = this;
    view.tabSummon.on('change', this, this.tabChange);
    view.btn1.on('tap', this, () => this.reqSummon(ONE, this.shown.type));
    view.btn10.on('tap', this, () => this.reqSummon(view.checkCrazy.selected ? CRAZY : TEN, this.shown.type));
    view.checkCrazy.on('change', this, this.crazyChange);
    view.btnAdvance.on('change', this, this.redraw);
    view.btnIntergral.on('tap', this, () => SummonIntegralPanel.getMe().openMe());
    view.btnIntro.on('tap', this, () => SummonProManager.getMe().openFor(view.tabSummon.selectedIndex));
    view.btnHot.on('tap', this, () => SysRef.openMe('HotPanel'));
    view.btnAd.on('tap', this, () => SysRef.adManager.watch(AdvType.SUMMON, AdPos.SUMMON, '看广告获抽卡次数'));
    view.boxRwd.on('tap', this, (touch: Touch) => {
      touch.stop();
      this.showLoopPrizes();
    });
    showWherePaid(view.btnIntergral);
    bindSacrificeBox(view.checkBack, SaveDataEnum.SUMMON_CHECK_BAKE);
    this.pointsGauge = new RoundGauge(view.imgPro);
    RDBinder.bindRD(view.imgTipInter, SummonDot.POINTS);
    RDBinder.bindRD(view.imgRwdTip, SummonDot.LOOP);
    RDBinder.bindRD(view.imgFriendTip, SummonDot.FRIENDSHIP);
    RDBinder.bindRD(view.imgAdvanceTip, SummonDot.ADVANCE);
  }

  override preOpen(): void {
    this.view.tabSummon.selectedIndex = FIRST_TAB;
    // Called outright, so the reset of the bulk box doesn't depend on whether the index has
    // changed.
    this.tabChange();
  }

  override turnToUse(itemId: number): void {
    // Looks for the tab whose draws are paid with this item. If there is none, the tab stays as it
    // is.
    const tab = TABS.findIndex((type) => itemPrice(this.getTpl(type))?.id === itemId);
    if (tab >= 0) this.view.tabSummon.selectedIndex = tab;
  }

  override afterClose(): void {
    TimerServer.stopDown(this);
  }

  private tabChange(): void {
    // The button for ten reads this box even while it is hidden. A tick left over from the
    // advanced tab would turn ten friendship draws into a bulk draw.
    this.view.checkCrazy.selected = false;
    this.redraw();
  }

  override draw(): void {
    const { view, shown } = this;
    const { info, count } = drawState();
    const advanced = this.getTpl(ADVANCE);
    // With 3 draws today and a limit of 100 this reads 3/100, and without a limit just 3.
    const today = `${count[advanced.dayType] ?? 0}${advanced.limitCnt ? `/${advanced.limitCnt}` : ''}`;
    // Rows are compared by identity here and below, so getTpl has to return the same object each
    // time for one type.
    view.labCnt.text = shown === advanced ? StrTools.toStr(Text.TODAY) + today : '';
    // a payment above this page may have opened either
    view.checkCrazy.visible = view.imgCrazy.visible = shown === advanced && mayDrawInBulk();
    view.boxBack.visible = shown === advanced && this.mayMelt;
    view.imgTips.visible = shown === advanced;
    const guarantee = view.btnAdvance.selected ? Text.GUARANTEE_IN_FULL : Text.GUARANTEE;
    view.htmlAdvance.html = StrTools.formatHTMLById(guarantee, [drawsToGuarantee(advanced, info[advanced.countType])]);
    view.btnAd.visible = SysRef.adManager.getLeftChance(AdvType.SUMMON) > 0;
    this.drawFigure(shown.boxModel);
    this.drawWishes(shown.type);
    this.drawPoints();
    this.drawCosts(shown);
    this.drawFree(shown);
    this.drawLoop(shown);
  }

  private drawFigure(model: number): void {
    // Redraws come with every change of the bag, and the figure is built anew only when the model
    // differs.
    if (model === this.figure?.model) return;
    this.figure?.role.dispose();
    this.figure = { model, role: this.view.boxModel.addChild(ModelType.createUIModel(model)) };
  }

  private drawWishes(type: number): void {
    const { listWish, htmlDesc } = this.view;
    const missing = this.drawsUntilWishes(type);
    const locked = missing > 0;
    // Uses the number from this redraw. Each later redraw makes new handlers, so the lock and the
    // message keep up with the draws made.
    const tapped = () => (locked ? SendMsgTools.msgByID(Text.WISHES_LOCKED, [missing]) : SysRef.summonWish.open(type));
    listWish.array = this.wishSlots.map((sign) => ({ sign, locked, tapped }));
    htmlDesc.visible = locked;
    htmlDesc.html = StrTools.formatHTMLById(Text.UNTIL_WISHES, [missing]);
  }

  private drawPoints(): void {
    const { points } = drawState();
    this.view.labProcess.text = StrTools.getCurrencyStr(points);
    // The share of one draw: 30 points at a price of 120 fill a quarter.
    this.pointsGauge.share = points / this.pointsPrice;
  }

  private drawCosts(row: SummonTpl): void {
    const { boxCost1, boxCost10, btn1, btn10, checkCrazy } = this.view;
    const means = meansFor(row);
    // Undefined when the box isn't ticked or there is no offer. The second button then stands for
    // ten draws.
    const bulk = checkCrazy.selected ? bulkOffer(row, means, bulkTerms()) : undefined;
    boxCost1.visible = !means.free;
    boxCost10.visible = true;
    showPrice(boxCost1, priceOf(row, 1, means.items));
    // A count of 0 still shows the price of one draw. At 5 for each, a count of 30 shows 30 draws
    // for 150, and a count of 0 shows 1 draw for 5.
    const many = bulk ? bulk.count || 1 : 10;
    const inBulk = bulk && { id: bulk.each.id, amount: bulk.each.amount * many };
    showPrice(boxCost10, inBulk ?? priceOf(row, 10, means.items));
    btn10.label = StrTools.toStr(Text.DRAWS, [many]);
    btn1.gray = isBarred(row, ONE);
    btn10.gray = isBarred(row, bulk ? CRAZY : TEN);
  }

  private drawFree(row: SummonTpl): void {
    const { labFree, imgFree, labTipFree, imgTipFree } = this.view;
    const { free } = meansFor(row);
    // Stays 0 if a draw is free now, if the row has no free draws or if no time is known, and that
    // hides the countdown.
    const back = (!free && row.freeCnt && drawState().info[row.countType]?.nextresettime) || 0;
    for (const mark of [imgFree, imgTipFree, labTipFree]) mark.visible = free;
    labTipFree.html = free ? StrTools.formatHTMLById(Text.FREE, [1]) : '';
    labFree.visible = back > 0;
    this.view.boxFree.visible = back > 0;
    // Hands over refresh and not redraw, so that the red dots are checked along with the page.
    TimerServer.countDown(back, this, labFree, this.refresh, '[hh]:[mm]:[ss]');
  }

  /** The layout keeps this box hidden: only events offer their loop prizes. */
  private drawLoop(row: SummonTpl): void {
    const prizes = getLoopprizesTpl(row.type);
    if (!prizes) return;
    const { boxItem, labNum, hSilder, imgRwdTip } = this.view;
    const { loopprize, time } = loopInfoOf(drawState(), row, prizes);
    // The first milestone not yet claimed, or the first of all once everything is claimed. Only an
    // empty list leaves nothing to show.
    const next = loopprize.find(({ state }) => state !== PrizeState.GOT) ?? loopprize[0];
    if (!next) return;
    boxItem.dataSource = { dwBaseId: next.rwd[1]!, dwCount: next.rwd[2] };
    labNum.text = StrTools.progress(time, next.level);
    // Draws can run past an unclaimed milestone: 12 of 10 would give 1.2, so the bar is held at 1.
    hSilder.value = Math.min(1, time / next.level);
    imgRwdTip.visible = loopprize.some(({ state }) => state === PrizeState.CAN);
  }

  private showLoopPrizes(): void {
    const { shown } = this;
    const prizes = getLoopprizesTpl(shown.type);
    if (prizes) SummonLoopprizePanel.getMe().showPanel(loopInfoOf(drawState(), shown, prizes), shown.type, prizes);
  }

  private crazyChange(): void {
    // The explanation comes with the first tick only. Taking the tick away shows and saves
    // nothing.
    if (this.view.checkCrazy.selected && !isSaved(SaveDataEnum.CRAZY_SUMMON_TIP)) {
      save(SaveDataEnum.CRAZY_SUMMON_TIP, true);
      MessageBox.showMsg(StrTools.formatHTMLById(Text.ABOUT_BULK), null, null, '提示', '确定', true);
    }
    this.redraw();
  }

  // ---- what it sends ----

  reqSummon(counttype: number, type: number): void {
    // After a draw at 5000 ms, a request at 5600 is refused with a message and one at 6000 goes
    // through.
    if (clock.now - this.sentAt < PAUSE) {
      SendMsgTools.msgByID(Text.TOO_QUICK);
      return;
    }
    if (isTooQuick()) return;
    const tpl = this.getTpl(type);
    const plan = planOnTab(tpl, counttype, meansFor(tpl), bulkTerms());
    if (plan.step === 'send') {
      if (!isMeant()) return;
      // Only a plan that sends starts the pause. One that ends in a question or a refusal doesn't
      // hold up the next tap.
      this.sentAt = clock.now;
    }
    carryOut(plan, { tpl, counttype }, type === ADVANCE && this.autoMelt);
  }

  /** Sends a draw that is paid with currency. Diamonds buy the row's bonus items, with the draws as a gift: that is asked first. */
  tipCost(draw: PaidDraw, autosacrifice = false): void {
    const { tpl, cnt, price } = draw;
    const coin = coinOf(tpl);
    const [bonus] = tpl.getItem;
    // The held amount is read when this runs, so after a question it is the amount at the time of
    // the answer, not when the box was opened.
    const send = () => sendDraw(draw, autosacrifice, { b_useitem: false, hadnum: CoinType.getCoinNum(coin) });
    if (!bonus || coin !== CoinType.YB) {
      send();
      return;
    }
    // The order has to match the places in the row's text. Ten draws with 2 bonus items each name
    // 20 items and 10 draws.
    const words = [price, CoinType.getCoinName(coin), cnt * bonus.dwCount, bonus.baseInfo.name, cnt];
    CostMessageBox.getMe().open({
      desc: StrTools.toStr(tpl.descID, words),
      coin,
      num: price,
      fun: () => {
        // The pause starts with the confirmation, however long the box has been open.
        this.sentAt = clock.now;
        send();
      },
    });
  }
}
