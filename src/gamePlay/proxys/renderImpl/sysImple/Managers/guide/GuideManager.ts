import { type Control, clock } from '#engine';
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { SaveDataEnum } from '#game/kyr/login/SavedData';
import { KYRRender } from '#game/kyr/render/KYRRender';
import { EventBridge } from '#game/kyr/render/sysTools/EventBridge';
import { UIStage } from '#game/kyr/render/UIStage';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { PfApi } from '#pf/PfApi';
import { Session } from '../../notices.ts';
import { SysRef } from '../../SysRef.ts';
import { FuncOpenManager } from '../funcOpen/FuncOpenManager.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { CoinType } from '../shop/CoinType.ts';
import { Guide } from './Guide.ts';
import { GuideOverlay } from './GuideOverlay.ts';
import { GuideSpeakPanel } from './GuideSpeakPanel.ts';
import { GuideID, GuideTpl, GuideType } from './GuideTpl.ts';

const TICK = 50;
/** Up to this level a player gets hints that he hasn't asked for. */
const NOOB_LEVEL = 30;

/** A row and those that follow it, as far as they are there and don't run in a circle. */
function chainOf(id: number): GuideTpl[] {
  const rows = new Map<number, GuideTpl>();
  for (let row = GuideTpl.peek(id); row && !rows.has(row.guideID); row = GuideTpl.peek(row.nextGuideID))
    rows.set(row.guideID, row);
  return [...rows.values()];
}

/** It asks for more than the player has. */
function isTooDear({ type, itemID, selectIndex }: GuideTpl): boolean {
  const count = type === GuideType.USE_BAG_ITEM ? 1 : type === GuideType.CLICK && itemID > 0 ? selectIndex : 0;
  return count > 0 && CoinType.getItemNum(itemID) < count;
}

/** What an errand is about: the deed that mustn't be done twice, or else the last step of all. */
const isDeed = ({ protectGuideID, nextGuideID }: GuideTpl): boolean => protectGuideID > 0 || !nextGuideID;

/** There is nothing to do any more, because he has been there by himself. */
const isOver = (row: GuideTpl): boolean =>
  isTooDear(row) || (isDeed(row) && !FuncOpenManager.hasReason(row.offGuideID));

function once(callback?: () => void): () => void {
  let pending = callback;
  return () => {
    const call = pending;
    pending = undefined;
    call?.();
  };
}

/**
 * The tutorial: a queue of guides, of which one runs. Whoever waits for one is called back also when it can't be shown.
 *
 *     SysRef.guideManager.pushGuide(stage.enterGuide, false, () => this.begin());
 */
export class GuideManager extends ManagerBase {
  /** What stood at the head of the queue when the current guide began. */
  nextGuide?: Guide;
  private queue: Guide[] = [];
  private current?: Guide;
  private ticking = false;
  /** The errand from which the player has strayed, and all that came after it: they wait until he is free. */
  private left: Guide[] = [];
  /** The player has come in, and the host has yet to say that he may pay. */
  private isWaiting = false;

  override initManager(): void {
    this.listen(Session.OFF_LINE, this.breakOff);
    EventBridge.getMe().on('canPayChange', this, () => this.isWaiting && this.resume());
  }

  /** Whether the player is led just now. */
  get running(): boolean {
    return this.ticking && !this.isAstray;
  }

  /** He has left an errand, and is met again as soon as he is free. */
  get isAstray(): boolean {
    return !this.current && !this.queue.length && this.left.length > 0;
  }

  /** Whether the lesson that runs comes to a step of this type. */
  leadsBy(type: number): boolean {
    const next = this.current ?? this.queue[0];
    return next !== undefined && chainOf(next.guideID).some((row) => row.type === type);
  }

  get curGuide(): Guide | undefined {
    return this.current;
  }

  get guideList(): readonly Guide[] {
    return this.queue;
  }

  /** Whether there are any guides on this page. */
  get enabled(): boolean {
    return LaunchConfig.isSet('guide') && !LoginInfo.noGuide && PfApi.getMe().canPay();
  }

  /** The player can do nothing but what he is shown. */
  get isForcing(): boolean {
    return this.ticking && GuideOverlay.getMe().isShielding;
  }

  hasGuide(id: number): boolean {
    return GuideTpl.has(id);
  }

  // ---- beginning ----

  /**
   * At a login: goes on from the checkpoint, which always lies in the city. Where the host is yet to open payment, it waits
   * for that. Who has come further without a tutorial needs no first step any more.
   */
  resume(): void {
    this.isWaiting = !PfApi.getMe().canPay();
    const first = MyLogicData.getLevel() > 1 ? 0 : GuideID.FIRST;
    const id = Number(LoginInfo.savedData.getSaveData(SaveDataEnum.GUIDE) ?? first);
    // after a lost line a battle goes on, and brings its lesson itself
    const isComing = SysRef.stageField.lesson > 0;
    if (!this.enabled || !id || this.current || this.queue.length || isComing) return;
    UIStage.getInstance().bottomBar?.changeUI2HomeMode(true);
    this.pushGuide(id);
  }

  /** Queues a row and the rest of its chain. With `clearQueue` all that came before is dropped without a word. */
  pushGuide(guideId: number, _force = false, onEnd?: () => void, clearQueue = false): void {
    if (!guideId) return;
    const rows = this.enabled ? chainOf(guideId) : [];
    if (rows.length && clearQueue) this.dropAll();
    if (!rows.length || this.current?.curProg?.progInfo.disForce) {
      onEnd?.();
      return;
    }
    this.current?.terminate();
    const cb = once(onEnd);
    this.queue.push(...rows.map((row) => new Guide(row, cb, row === rows.at(-1))));
    if (this.ticking) return;
    this.ticking = true;
    // a quick finger would be gone before the first tick
    if (rows[0]!.forceGuide) GuideOverlay.getMe().forceShieldBlock();
    clock.loop(TICK, this, this.runGuide);
  }

  checkPushNoobGuide(guideId: number, onEnd?: () => void): void {
    if (MyLogicData.getLevel() <= NOOB_LEVEL) this.pushGuide(guideId, false, onEnd);
  }

  // ---- running ----

  private runGuide(): void {
    // nothing is said over the loading of the city
    if (LoginInfo.loginOk && !KYRRender.myMain.visible) return;
    // a new level is celebrated first, also with words that would lie over it
    if (!this.current && SysRef.levChange.comesFirst()) {
      GuideOverlay.getMe().stepAside();
      return;
    }
    if (this.isAstray && !this.comesBack()) return;
    const guide = this.current ?? this.beginNext();
    if (!guide) this.stop();
    else if (guide.finished) this.leave(guide);
    else guide.checkProg();
  }

  private beginNext(): Guide | undefined {
    this.leaveOutErrand();
    const guide = this.queue.shift();
    this.current = guide;
    this.nextGuide = this.queue[0];
    if (!guide) return undefined;
    const { offGuideID, closeUI, closeAct, forceGuide } = guide.row;
    this.saveCheckpoint(offGuideID);
    if (!forceGuide) GuideOverlay.getMe().checkRemoveShield();
    if (closeUI === 1) UIStage.getInstance().closeALLNonFixUI(undefined, true);
    if (closeAct) SysRef.actEntranceManager.boxRTVis = closeAct < 0;
    return guide;
  }

  /**
   * The player isn't where this step needs him, whatever has led him away. He is left in peace, and as soon as he is free, the
   * errand begins again where a login would begin it, without the words that he has heard.
   */
  stray(guide: Guide): void {
    const { guideID, offGuideID } = guide.row;
    const errand = chainOf(offGuideID);
    const done = errand.slice(0, errand.findIndex((row) => row.guideID === guideID) + 1);
    const again = done.filter(({ type }) => type !== GuideType.SPEAK);
    // the step before the one that a login begins with isn't needed any more
    if (!again.length)
      this.queue.splice(
        0,
        this.queue.findIndex((one) => one.guideID === offGuideID),
      );
    const guides = again.map((row) => new Guide(row, guide.cb, guide.isLast && row === again.at(-1)));
    // where he has strayed to, he may hear what belongs there
    this.left = [...guides, ...this.queue, ...this.left];
    this.dropAll();
  }

  private comesBack(): boolean {
    if (!SysRef.funcopenManager.isFree) return false;
    this.queue = this.left;
    this.left = [];
    if (!ManagerBase.getOpenedUI(this.queue[0]!.row.uiName)?.seen)
      UIStage.getInstance().bottomBar?.changeUI2HomeMode(true);
    return true;
  }

  /** Whether a deed has been done: what comes of it is on the screen, or there is nothing more to do. */
  hasCome(deed: GuideTpl): boolean {
    const next = this.queue[0]?.row.uiName;
    return !next || ManagerBase.getOpenedUI(next) !== undefined || isOver(deed);
  }

  /**
   * Rows with the same checkpoint are one errand, which begins there; a last one without any belongs to it. Whoever lacks what
   * it costs, because he has been there by himself, is led on from where he would be after it.
   */
  private leaveOutErrand(): void {
    const checkpoint = this.queue[0]?.row.offGuideID;
    // he has yet to close what lies before it, such as a victory
    if (!checkpoint || this.queue.findIndex(({ guideID }) => guideID === checkpoint) > 0) return;
    const next = this.queue.findIndex(({ row }) => row.offGuideID && row.offGuideID !== checkpoint);
    const errand = next < 0 ? this.queue : this.queue.slice(0, next);
    const deed = errand.find(({ row }) => isOver(row));
    if (!deed) return;
    const after = this.queue.findIndex(({ guideID }) => guideID === deed.row.protectGuideID);
    for (const guide of this.queue.splice(0, after < 0 ? errand.length : after)) guide.terminate();
  }

  private leave(guide: Guide): void {
    this.current = undefined;
    this.saveProgress(guide);
    // between two speeches the speaker stays where he is
    if (this.queue[0]?.row.type !== GuideType.SPEAK) GuideSpeakPanel.getMe().closeMe();
  }

  /** With its last row a chain is over, and no login comes back to it. */
  private saveProgress({ row, isDone }: Guide): void {
    this.saveCheckpoint((isDone && row.protectGuideID) || (row.nextGuideID && row.offGuideID));
  }

  private stop(): void {
    this.ticking = false;
    clock.cancel(this, this.runGuide);
    this.clearScreen();
  }

  /**
   * The row from which the next login goes on. Without one it is the lesson of a victory whose battle still runs, or else that
   * of the errand which waits, if any.
   */
  saveCheckpoint(id = 0): void {
    const waiting = GuideTpl.peek(SysRef.stageField.lesson) ?? this.left[0]?.row;
    const data = id || (waiting?.offGuideID ?? 0);
    LoginInfo.savedData.changeData([{ type: SaveDataEnum.GUIDE, data }]);
  }

  /** A tap anywhere, for the steps that wait for one. */
  checkPassSpeakProg(): void {
    if (!this.current?.finished) this.current?.curProg?.checkFinishSpeakByClick();
  }

  // ---- ending ----

  terminateCurGuide(): void {
    this.current?.terminate();
  }

  removeGuide(guideId: number): void {
    if (this.current?.guideID === guideId) this.terminateCurGuide();
    else this.queue = this.queue.filter(({ guideID }) => guideID !== guideId);
  }

  /** Ends the tutorial for now, and lets everybody go on who has waited for a part of it. */
  checkQuit(): void {
    if (!this.ticking) return;
    const guides = [this.current ?? [], this.queue, this.left].flat();
    this.left = [];
    this.clearGuideGroup();
    this.current?.drop();
    this.clearScreen();
    for (const tip of [...KYRRender.myTips.children]) {
      UIStage.getInstance()
        .getStagePosConfig(tip as Control)
        ?.cmder?.closeMe();
    }
    for (const { cb } of guides) cb();
  }

  /** The line is lost. A step that the player hasn't done doesn't count: he finds it again when he is back. */
  private breakOff(): void {
    if (this.current?.isDone) this.saveProgress(this.current);
    this.checkQuit();
    this.current = undefined;
  }

  private dropAll(): void {
    this.clearGuideGroup();
    this.current?.drop();
    this.current = undefined;
    this.clearScreen();
  }

  private clearGuideGroup(): void {
    this.queue = [];
    this.nextGuide = undefined;
  }

  private clearScreen(): void {
    GuideOverlay.getMe().checkRemoveShield();
    GuideSpeakPanel.getMe().closeMe();
  }
}
