/*
 * Runs the elemental realm: it keeps the server's latest account of the player's attempts and
 * floors, draws the floors of the chosen element, and sends fights, sweeps and purchases. A
 * MSG_INFO message replaces `info` as a whole, and the attempts left and the highest cleared floor
 * are worked out from it whenever they are needed, so they cannot go stale. `tab` is an index into
 * the elements as sorted by type. All requests go through send, which holds back a new one while
 * another is on its way.
 */
import type { pbSyncElementInsData } from '#game/kyr/netconnection/command';
import { weekdayOf } from '#game/kyr/render/sysTools/calendar';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { ItemTool } from '#gamePlay/proxys/logicImpl/ItemTool';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { yuansumijingUI } from '#ui/yuansumijingUI';
import { SysRef } from '../../SysRef.ts';
import { CombatCmd } from '../combat/CombatCmd.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { MessageBox } from '../Others/MessageBox.ts';
import { showWherePaid } from '../recharge/showWherePaid.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { genType } from '../redDot/RDType.ts';
import { SPMallCmd } from '../spMall/SPMallCmd.ts';
import { SPMallTpl } from '../spMall/SPMallTpl.ts';
import { SPGift } from '../spMall/SPType.ts';
import type { Step } from '../training/dungeonSteps.ts';
import { stepsOf } from '../training/dungeonSteps.ts';
import { askToSweep, slideToRecommended } from '../training/showStep.ts';
import { BitVal, EleInsCmd, EleInsOper } from './EleInsCmd.ts';
import { EleInsOpenTpl } from './EleInsOpenTpl.ts';
import { EleInsTpl } from './EleInsTpl.ts';
import { ATTEMPT_PRICE, attemptsOf, lineUpOf } from './eleInsRules.ts';

const Text = { NOTHING_LEFT: 687 };
const DOT = genType(FunID.ELEINS, 0, 0);

const picture = (name: string) => getFullResUrl('uiAtlasClip', 'yuansumijing', name);
/**
 * Sorted into a new array on each call, with the table left as it is. `tab` and the index that the
 * tab list reports both count in this order.
 */
const elements = () => EleInsOpenTpl.all.toSorted((a, b) => a.type - b.type);
const floorsOf = (element: number) => EleInsTpl.all.filter(({ type }) => type === element);
/**
 * The table counts Sunday as 0, so the remainder turns a 7 into 0 and leaves 1 to 6 as they are.
 */
const isOpenToday = ({ open }: EleInsOpenTpl) => open.includes(weekdayOf(serverTime()) % 7);
const isInReach = ({ recCp }: EleInsTpl) => MyLogicData.getCP() >= recCp;
const gives = ({ type }: EleInsOpenTpl, itemId: number) =>
  floorsOf(type).some(({ firstRwd, wipeRwd }) => ItemTool.isAmong(itemId, [...firstRwd, ...wipeRwd]));

/** The elemental realm: a ladder of floors for each element, open on some days of the week. */
export class EleInsManager extends ManagerBase<yuansumijingUI> {
  /**
   * Stands in until the first message: no attempt used or bought, and no floor cleared.
   */
  private info: pbSyncElementInsData = { used: 0, buy: 0, buyUsed: 0, details: [] };
  private tab = 0;

  constructor() {
    super(yuansumijingUI, { atlas: 'yuansumijing.json', funcId: FunID.ELEINS, forToday: true });
  }

  override initManager(): void {
    SysRef.trainingManager.registerSysMan(FunID.ELEINS, this, DOT);
    this.listen(EleInsCmd.MSG_INFO, (info) => {
      this.info = info;
      this.renderPanel();
    });
    // These change which floors are in reach or how many attempts there are without a new
    // MSG_INFO, so both panel and red dot have to be worked out again.
    this.listen([UINotice.MASTER_LEVEL_CHANGE, UINotice.MASTER_CP_CHANGE, SPMallCmd.REFRESHED], this.renderPanel);
    RDBinder.watch(
      this,
      DOT,
      () => SysRef.funcopenManager.sysAvailable(FunID.ELEINS) && elements().some(this.invites, this),
    );
  }

  renderPanel(): void {
    this.redraw();
    RDBinder.recheck(this);
  }

  private get attempts() {
    return attemptsOf(this.info, this.getGpV, (type) => SysRef.spMallManager.getSPValueBySPId(type));
  }

  get leftCnt(): number {
    return this.attempts.left;
  }

  get buyCnt(): number {
    return this.attempts.buyable;
  }

  private get element(): EleInsOpenTpl {
    return elements()[this.tab]!;
  }

  /** The highest floor of the element that has been cleared, or 0. */
  private get cleared(): number {
    const floors = this.info.details.find(({ instype }) => instype === this.element.type)?.details ?? [];
    // BV_FIGHT is the position of a bit, not a mask: 1 << 1 is 2, so an itemcount of 2 or 3 marks
    // the floor as cleared and 1 does not.
    const done = floors.filter(({ itemcount }) => Number(itemcount) & (1 << BitVal.BV_FIGHT));
    // The leading 0 is the answer for an element without cleared floors, as Math.max of nothing
    // would be -Infinity.
    return Math.max(0, ...done.map(({ itemid }) => Number(itemid)));
  }

  private invites({ type }: EleInsOpenTpl): boolean {
    return this.leftCnt > 0 && floorsOf(type).some(isInReach);
  }

  // ---- what it shows ----

  override beforeOpen(): boolean {
    // openByCombating() is asked first; if it returns true, this panel does not open.
    return !SysRef.eleInsField.openByCombating() && super.beforeOpen();
  }

  override initPanel(): void {
    const { view } = this;
    const privilege = SPMallTpl.get(SPGift.ELEINS);
    SysRef.trainingManager.leadBack(view.btnClose);
    view.htmlDesc.html = StrTools.formatHTML(privilege?.desc ?? '');
    showWherePaid(view.imgPre);
    view.imgPre.on('tap', this, () => SysRef.spMallManager.openFor(SPGift.ELEINS));
    view.btnWipe.on('tap', this, this.sweepTheRest);
    view.listTab.selectHandler = (index) => {
      const element = elements()[index];
      // Undoes the list's own selection, so that the same tab can be tapped again; the highlight
      // comes from `selected` in draw. An index of -1 finds no element, so a call that the reset
      // itself may cause leads nowhere.
      view.listTab.selectedIndex = -1;
      if (element && isOpenToday(element)) this.turnTo(index);
    };
  }

  override preOpen(): void {
    const firstOpen = elements().findIndex(isOpenToday);
    // An element that is open today stays chosen from the last visit. If none is open, findIndex
    // gives -1 and the tab is left alone, so that it remains a valid index.
    if (!isOpenToday(this.element) && firstOpen >= 0) this.tab = firstOpen;
  }

  override afterOpen(): void {
    slideToRecommended(this.view.listIns);
  }

  override turnToSource(itemId: number): void {
    // Where the element on show already gives the item, the player is not moved to another that
    // gives it too.
    if (gives(this.element, itemId)) return;
    const tab = elements().findIndex((one) => isOpenToday(one) && gives(one, itemId));
    if (tab >= 0) this.turnTo(tab);
  }

  /** The days of the realm that gives an item, if none that does is open today. */
  whyClosed(itemId: number): string {
    const givers = elements().filter((one) => gives(one, itemId));
    // The answer is empty when the realm as a whole is closed, when no element gives the item, or
    // when one that does is open today. With several givers, the days of the first in tab order
    // are named.
    return this.isClosed || !givers[0] || givers.some(isOpenToday) ? '' : `${StrTools.toStr(givers[0].desc)}开放`;
  }

  private turnTo(tab: number): void {
    this.tab = tab;
    // The list must hold the floors of the new element before it is moved to the recommended one.
    this.draw();
    slideToRecommended(this.view.listIns);
  }

  override draw(): void {
    const { view, element, cleared } = this;
    const floors = floorsOf(element.type);
    view.listTab.array = elements().map((one, i) => ({
      icon: picture(`${one.res1}.png`),
      selected: { skin: picture(`${one.res1}_1.png`), visible: i === this.tab },
      words: isOpenToday(one) ? one.name : StrTools.toStr(one.desc),
      mask: { visible: !isOpenToday(one) },
      ball: { visible: isOpenToday(one) && this.invites(one) },
    }));
    view.imgBg.skin = picture(`${element.res}.jpg`);
    view.htmlTip.html = StrTools.formatHTMLById(element.tip);
    // Counts the floors up to the highest cleared one: with ids 11 to 15 and 13 cleared, three are
    // passed. stepsOf takes this count, not an id.
    const passed = floors.filter(({ id }) => id <= cleared).length;
    // where all is done, nothing is left to recommend
    view.listIns.array = stepsOf(floors, passed, isInReach).map((step) =>
      passed < floors.length ? step : { ...step, isRecommended: false },
    );

    const { left, free, buyable, purchases } = this.attempts;
    // Purchases are shown once no attempt is left but some can still be bought. With 2 free, 2
    // used and 3 to buy, that is 3/3; when those are bought and used as well, it returns to the
    // attempts and reads 0/2.
    view.labCount.text =
      left || !buyable ? `今日剩余扫荡次数：${left}/${free}` : `今日剩余购买次数：${buyable}/${purchases}`;
    view.btnWipe.label = left ? '一键扫荡' : '钻石扫荡';
    view.btnWipe.disabled = !cleared || !this.maySweep;
  }

  /** Whether another sweep can be had today, be it for a price. */
  get maySweep(): boolean {
    return this.leftCnt + this.buyCnt > 0;
  }

  // ---- what it sends ----

  /** Sweeps a cleared floor once, or leads to the line-up for the next. */
  enter({ tpl: { id, type }, state }: Step<EleInsTpl>): void {
    const fight = () => this.send(EleInsOper.EV_FIGHT, id);
    // For the next floor nothing is sent yet: the fight is handed to the line-up panel as the
    // callback of saving. For other floors an attempt that is left goes first, and a purchase is
    // offered after that.
    if (state === 'next') SysRef.cardFormatManager.openID(lineUpOf(type), { isChlg: true, reqSaveCallBack: fight });
    else if (this.leftCnt) fight();
    else if (!this.buyCnt) SendMsgTools.msgByID(Text.NOTHING_LEFT);
    else MessageBox.showMsg(`是否花费${ATTEMPT_PRICE}钻石购买一次挑战次数`, () => this.send(EleInsOper.EV_BUY, id));
  }

  /** An attempt is being used that still counts as free here: others could be paid for unasked. */
  private mustWait(): boolean {
    return this.isOnItsWay(EleInsCmd.REQUEST);
  }

  private sweepTheRest(): void {
    // The counts below are right only when no request is under way, so this is asked before they
    // are read.
    if (this.mustWait()) return;
    const { leftCnt, buyCnt, cleared } = this;
    // With 2 attempts left it asks about 2 sweeps for 0 diamonds; with none left and 3 to buy,
    // about 3 for 150. The two kinds are not mixed in one request.
    askToSweep(leftCnt || buyCnt, leftCnt ? 0 : buyCnt * ATTEMPT_PRICE, () => this.send(EleInsOper.EV_QUICK, cleared));
  }

  private send(emVal: number, parm1: number): void {
    const answers = [EleInsCmd.MSG_INFO, CombatCmd.INFO_COMBAT];
    // Asked again here because the callbacks of the line-up and the message boxes run later, when
    // another request may have gone out in the meantime.
    if (!this.mustWait()) this.request(EleInsCmd.REQUEST, { emVal, parm1 }, answers);
  }
}
