import { type Box, clock, type Image, type Label, type RichText, type Sprite, type View } from '#engine';
import type { pbActiveSubValChange, singleActiveDetail, stGameAct, stThreeVal } from '#game/kyr/netconnection/command';
import { BitTools } from '#game/kyr/render/sysTools/BitTools';
import type { ColorfulLab } from '#game/kyr/render/sysTools/comp/ColorfulLab';
import { IconApe } from '#game/kyr/render/sysTools/comp/IconApe';
import { HOUR } from '#game/kyr/render/sysTools/durations';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { UIStage } from '#game/kyr/render/UIStage';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { SysRef } from '../../../SysRef.ts';
import type { ViewClass } from '../../../UIApe.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import type { PanelSettings } from '../../PanelSettings.ts';
import { RDBinder } from '../../redDot/RDBinder.ts';
import { RDType } from '../../redDot/RDType.ts';
import { isFreeNow } from '../ActGiftBox.ts';
import { ActGiftManager } from '../ActGiftManager.ts';
import { ActivityCmd } from '../ActivityCmd.ts';
import { ActTool } from '../ActTool.ts';
import { ActStatus, byUrgency, type Goal, goalOf } from '../activityRules.ts';
import type { ActivityControlTpl } from '../tpl/ActivityControlTpl.ts';
import type { ActivityDetailTpl } from '../tpl/ActivityDetailTpl.ts';
import type { ActFrameManager } from './ActFrameManager.ts';
import { Countdown } from './Countdown.ts';

const Text = { FROM_LEVEL: 50, NOT_OPEN: 195, OVER: 2066 };

/** The controls that the base fills, where a view has them. */
interface Known {
  imgAD?: Image;
  imgBG?: Image;
  labTickAct?: ColorfulLab;
  boxAlone?: Box;
  labAlone?: Label;
  boxPage?: Box;
}

/** The view of any layout that is made around another one, and so has its fields. */
export type Around<Inner> = View & Omit<Inner, keyof View>;

/** Where an `<EventPage/>` begins that has no tabs above it. */
const TOP_ALONE = 104;

/**
 * The client's side of an event: its panel, its button in the city, its dots, its countdowns, and its rows of this period. The
 * registry opens and feeds it; a module says what lights its dot, and draws. See the README of the events.
 *
 *     export class LoginPanel extends ActivityImpl<leijidengluUI> {
 *       constructor(id: number, frame: ActFrameManager) { super(leijidengluUI, id, frame); }
 *       override checkTip() { return this._tpls.some((row) => this.goalOf(row).canGet); }
 *       override renderPanel() { this.view.listRwd.array = this.goals(); }
 *     }
 */
export abstract class ActivityImpl<Kind extends View = View> extends ManagerBase<Kind> {
  /** The event's number. With a negative one it mirrors the event of the positive. */
  readonly actType: number;
  /** The frame in which it is a tab. */
  readonly Master?: ActFrameManager;
  /** What the server has last said. It is there whenever the module is open. */
  info!: singleActiveDetail;
  /** The event runs, whether or not the player's level reaches it. */
  state = false;
  /** The day, from 0, and the period that `_tpls` are for. */
  nDay = -1;
  seqID = -1;

  /** The rows of this period, in the order of the table. */
  _tpls: readonly ActivityDetailTpl[] = [];
  tplsBySubType = new Map<number, ActivityDetailTpl[]>();
  /** By the `subID` of their rows: `val2` is the progress, `val3` whether it was claimed. */
  taskInfo = new Map<number, stThreeVal>();

  #open = false;
  readonly #bought = new Map<number, unknown>();
  /** The dots of its pages that were lit. */
  readonly #pageDots = new Set<number>();
  /** Owns the base's timed calls, so that a module may cancel all of its own. */
  readonly #chores = {};
  readonly #panelCountdown = new Countdown((ms) => this.loopTimer(ms));
  readonly #homeCountdown = new Countdown((ms) => this.homeTimerLoop(ms));

  /** One class may serve several events, so each module has a view of its own. */
  constructor(
    uiClass: ViewClass<Kind> | undefined,
    actType: number,
    frame?: ActFrameManager,
    settings?: PanelSettings,
  ) {
    super(uiClass, { free: true, single: false, forToday: true, ...settings });
    this.actType = actType;
    this.Master = frame;
  }

  override setUp(): this {
    const { actType, Master } = this;
    SysRef.activityManager.register(actType, this);
    Master?.register(actType, this);
    if (Master) UIStage.getInstance().setFriend(this, Master);
    this.listen('baseLoadingOk', this.initTpl);
    this.listen(ActivityCmd.PACKS_BOUGHT, this.packsBought);
    return super.setUp();
  }

  // ---- what modules fill in ----

  /** The tables are there: for a module that has more of them than its rows. */
  initTpl(): void {}

  /** `info` has changed, and the module is open. */
  infoUpdate(): void {}

  /** Whether there is something to claim or to do. Who knows of another change than the record's says `refreshTip`. */
  checkTip(): boolean {
    return false;
  }

  /** The packs that a button of its panel offers. A free one that can still be had lights its dots, too. */
  protected get giftPacks(): readonly number[] {
    return [];
  }

  /** Draws the panel: at each opening, and after each change while it is open. */
  renderPanel(): void {}

  /** The dots that show `checkTip`. */
  get rdType(): readonly number[] {
    return [];
  }

  /** The dots that are lit for as long as the module is open, unless they are among `rdType`. */
  get btnID(): readonly number[] {
    return [RDType.genType(this.actType, 0)];
  }

  /** The banner lies among the common pictures, not among the icons; its control is a plain image then. */
  get bgInCommon(): boolean {
    return false;
  }

  /** The countdown in the city that shows when it ends; 0 for none. */
  get endTimerType(): number {
    return 0;
  }

  /** What the server counts for the event. */
  get gameAction(): readonly stGameAct[] {
    return this.info.gameacts;
  }

  // ---- its rows ----

  get actControlTpl(): ActivityControlTpl {
    return ActTool.getControlTpl(this.actType)!;
  }

  /** The rows of all periods. */
  get _actTpl(): readonly ActivityDetailTpl[] {
    return ActTool.getDetailTpls(this.actType);
  }

  /** Nothing counts any more: what was reached can still be claimed, and what pays for past days still be bought. */
  get isOver(): boolean {
    return this.info.status === ActStatus.FUND_CLOSE;
  }

  /** For its tab: its end, as its page has it, and from then on the end of claiming. */
  get tabEnd(): number {
    return this.isOver ? this.info.closeTime : this.info.endTime;
  }

  /** Rows with their tasks, in the order in which lists show them. Nothing leads to a goal that can't be reached any more. */
  goals(rows: readonly ActivityDetailTpl[] = this._tpls): Goal[] {
    const goals = rows.map((row) => this.goalOf(row)).sort(byUrgency);
    return this.isOver ? goals.map((goal) => ({ ...goal, way: 0 })) : goals;
  }

  /** How a row stands: by its task, unless the event tells it otherwise. */
  protected goalOf(row: ActivityDetailTpl): Goal {
    return goalOf(row, this.taskInfo.get(row.subID));
  }

  /** The rows of this period that are of one kind. */
  rowsOf(subType: number): readonly ActivityDetailTpl[] {
    return this.tplsBySubType.get(subType) ?? [];
  }

  /** Whether a bit of the record's `awardedBit` is set. */
  isAwarded(bit: number): boolean {
    return BitTools.getBit(this.info.awardedBit >>> 0, bit) === 1;
  }

  /** What the server has counted of that which a row names. */
  countOf({ actionID, actionSub }: ActivityDetailTpl): number {
    return Number(this.gameAction.find(({ name, subid }) => name === actionID && subid === actionSub)?.count ?? 0);
  }

  /** How often a pack was bought. A record may leave out what an earlier one has said. */
  boughtOf(tier: number): number {
    return Number(this.info.buyGift.find(({ key }) => key === tier)?.val ?? this.#bought.get(tier) ?? 0);
  }

  /** The day or the period has changed. */
  renderTpls(): void {
    this._tpls = this._actTpl.filter(({ round }) => round === this.seqID);
    this.tplsBySubType = new Map();
    for (const row of this._tpls) {
      this.tplsBySubType.set(row.subType, [...(this.tplsBySubType.get(row.subType) ?? []), row]);
    }
  }

  // ---- what the registry tells it ----

  /** The event runs, and the player's level reaches it. */
  get open(): boolean {
    return this.#open;
  }
  set open(open: boolean) {
    const ends = this.#open && !open;
    this.#open = open;
    this.renderBtn();
    if (ends) this.#end();
    for (const mirror of this.#mirrors) {
      mirror.info = this.info;
      mirror.open = open;
    }
  }

  /** Does what may end it: no window goes without a word. */
  tellEnd(change: () => void): void {
    const isInSight = () => this.isOpen || Boolean(this.Master?.isOpen);
    const wasInSight = isInSight();
    change();
    if (wasInSight && !isInSight()) SendMsgTools.msgByID(Text.OVER);
  }

  /** Who is looking at another event of its frame keeps that, and only loses a tab. */
  #end(): void {
    const { Master } = this;
    this.#showTip();
    if (Master?.openManager && Master.openManager !== this) Master.renderTab();
    else this.closeWithFrame();
  }

  get #mirrors(): readonly ActivityImpl[] {
    return this.actType > 0 ? SysRef.activityManager.modulesOf(-this.actType) : [];
  }

  /** There is a new `info`. */
  takeRecord(): void {
    const { nDay, seqId, buyGift } = this.info;
    for (const { key, val } of buyGift) this.#bought.set(key, val);
    this.taskInfoUpdate();
    if (this.open && (nDay !== this.nDay || seqId !== this.seqID)) {
      this.nDay = nDay;
      this.seqID = seqId;
      this.renderTpls();
    }
    this.refresh();
    if (this.isOpen) this.renderTime();
  }

  taskInfoUpdate(): void {
    this.taskInfo = new Map();
    for (const task of this.info.taskinfo) this.taskInfo.set(task.val1, task);
  }

  /**
   * Progress is written into the record itself: mirrors share it, some modules find their tasks in it by position, and a level
   * that opens the event has it read again.
   */
  actionUpdate({ keyval, gameacts }: pbActiveSubValChange): void {
    for (const { key, val } of keyval) Object.assign(this.taskInfo.get(key) ?? {}, { val2: val });
    this.info.gameacts = gameacts;
  }

  /** Something of an open event has changed. */
  refresh(): void {
    if (!this.open) return;
    this.infoUpdate();
    this.refreshTip();
    this.refreshPanel();
    // only now, since they read the rows of this one
    for (const mirror of this.#mirrors) {
      mirror.info = this.info;
      mirror.refresh();
    }
  }

  // ---- button and dots ----

  renderBtn(): void {
    const { open, rdType } = this;
    const button = ActTool.getControlTpl(this.actType)?.buttonID;
    if (button) SysRef.actEntranceManager.setBtnState(button, open, this);
    for (const type of this.btnID) if (!rdType.includes(type)) RDBinder.sendTip(this, type, open);
    if (open && this.endTimerType) this.#homeCountdown.start(this.info.endTime);
    else this.#homeCountdown.stop();
  }

  /** Asks `checkTip` again, once at the end of the frame. */
  refreshTip(): void {
    if (this.open) clock.later(this.#chores, ActivityImpl.#showTipOf, this);
  }

  static #showTipOf(module: ActivityImpl): void {
    module.#showTip();
  }

  /** There is something to claim or to do, on its panel or among its packs. */
  get callsPlayer(): boolean {
    const tip = this.checkTip();
    return tip || this.hasFree();
  }

  protected hasFree(packs = this.giftPacks): boolean {
    return packs.length > 0 && !this.isOver && ActGiftManager.getMe().offersOf(packs).some(isFreeNow);
  }

  private packsBought(): void {
    if (!this.open || !this.giftPacks.length) return;
    this.refreshTip();
    this.redraw();
  }

  /** Shows on the button of its packs whether one is free. */
  protected showFree(button: Sprite, packs?: readonly number[]): void {
    button.getChild('tip')!.visible = this.hasFree(packs);
  }

  #showTip(): void {
    const tip = this.open && this.callsPlayer;
    for (const type of this.rdType) RDBinder.sendTip(this, type, tip);
    if (!this.open) for (const type of this.#pageDots) RDBinder.sendTip(this, type, false);
    this.Master?.refreshTips(this.actType, tip);
  }

  /** For `checkTip`: shows on a dot of its own whether a page has something to do, and gives it back. The event's end puts it out. */
  protected tipPage(type: number, tip: boolean): boolean {
    if (tip) this.#pageDots.add(type);
    RDBinder.sendTip(this, type, tip);
    return tip;
  }

  protected homeTimerLoop(ms: number): void {
    SysRef.actEntranceManager.setTimeLeft(this.endTimerType, ms);
  }

  // ---- the panel ----

  override get isClosed(): boolean {
    return !this.open;
  }

  /** Why he can't take part, if so. The event may run, and only ask for a higher level. */
  get whyClosed(): string {
    if (this.open) return '';
    const { level } = this.actControlTpl;
    const isTooEarly = this.state && MyLogicData.getLevel() < level;
    return StrTools.toStr(Text.NOT_OPEN) + (isTooEarly ? `（${StrTools.toStr(Text.FROM_LEVEL, [level])}）` : '');
  }

  override mayOpen(): boolean {
    if (!this.open) SendMsgTools.message(this.whyClosed);
    return this.open && super.mayOpen();
  }

  override wayBack(open?: () => unknown): () => void {
    const goBack = super.wayBack(open);
    return () => this.comeBack(goBack);
  }

  /** From a battle, during which the event may have ended. */
  comeBack(way: () => unknown = () => this.openMe()): void {
    if (this.open) way();
    else SendMsgTools.msgByID(Text.OVER);
  }

  /** A tab is opened through its frame. */
  override openMe(from?: object): boolean {
    const { Master } = this;
    if (!Master || from === Master || !Master.holdsPages) return super.openMe(from);
    if (!this.mayOpen()) return false;
    Master.openByType(this.actType);
    return true;
  }

  /** A page of a frame lies in the frame's box, and leaves it to the frame to be closed by Escape. */
  override initListeners(): void {
    super.initListeners();
    const uiStage = this.Master?.boxContent;
    if (uiStage) UIStage.getInstance().setStagePosConfig(this.view, { uiStage, strict4Close: true });
    const { boxAlone, labAlone, boxPage } = this.view as Known;
    if (boxAlone && boxPage && !uiStage && !this.master) {
      boxAlone.visible = true;
      if (labAlone) labAlone.text = this.actControlTpl.name;
      boxPage.top = TOP_ALONE;
    }
    this.view.on('undisplay', this, () => this.#panelCountdown.stop());
  }

  /** A window of its own gives the tab of its frame free. */
  override closeMe(keep?: unknown): void {
    super.closeMe(keep);
    const { Master } = this;
    if (Master?.openManager === this && !Master.holdsPages) Master.show(undefined);
  }

  refreshPanel(): void {
    this.redraw();
  }

  override draw(): void {
    this.renderPanel();
  }

  override afterOpen(): void {
    this.renderAD();
    this.renderTime();
  }

  protected closeWithFrame(): void {
    this.closeWithAbove();
    this.Master?.closeWithAbove();
  }

  /** Writes its name and its text on an `<EventBanner/>`. */
  protected renderBanner({ labTitle, htmlDesc }: { labTitle: Label; htmlDesc: RichText }): void {
    const { name, desc } = this.actControlTpl;
    labTitle.text = name;
    htmlDesc.html = desc ? StrTools.formatHTML(StrTools.toStr(desc), '#f4f4f4') : '';
  }

  renderAD(): void {
    const { imgAD, imgBG } = this.view as Known;
    const banner = imgAD ?? imgBG;
    const { picRes } = this.actControlTpl;
    if (!banner || !picRes) return;
    if (banner instanceof IconApe && !this.bgInCommon) banner.resID = picRes;
    else banner.skin = getFullResUrl(this.bgInCommon ? 'uiCommon' : 'icon', picRes);
  }

  renderTime(): void {
    if ((this.view as Known).labTickAct) this.#panelCountdown.start(this.info.endTime);
  }

  protected loopTimer(ms: number): void {
    const label = (this.view as Known).labTickAct!;
    const { isOver } = this;
    label.state = !isOver && ms >= HOUR * 1000;
    label.text = isOver ? StrTools.toStr(Text.OVER) : TimerServer.getDownStrBySec2(ms);
  }
}
