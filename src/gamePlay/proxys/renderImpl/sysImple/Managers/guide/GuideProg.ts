import { clock, type Sprite, stage, type View } from '#engine';
import { AlertBox } from '#game/kyr/bootstrap/AlertBox';
import { KYRRender } from '#game/kyr/render/KYRRender';
import { UIStage } from '#game/kyr/render/UIStage';
import { RenderProxy } from '../../RenderProxy.ts';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import type { Guide } from './Guide.ts';
import { GuideOverlay } from './GuideOverlay.ts';
import { type GuideTpl, GuideType } from './GuideTpl.ts';
import { LittleFairy } from './LittleFairy.ts';
import { STEPS } from './steps.ts';

/** How long a step looks for its target, and for the window in which that is, in ms. */
const WAIT_LIMIT = 15_000;
const WINDOW_LIMIT = 1500;
const PASSED_BY_ANY_TAP: readonly number[] = [GuideType.SPEAK, GuideType.HIGH_SPEAK, GuideType.HERO_EXPD_MULTI_HILIGHT];

/** It leaves some of the screen free above and below. */
const isWindow = (view: View) => view.parent === KYRRender.myFloat && view.height < KYRRender.myFloat.height;

const partsThatListen = (control: Sprite): Sprite[] =>
  control.children.flatMap((part) => [...(part.has('tap') ? [part] : []), ...partsThatListen(part)]);

/**
 * The step of a guide: it looks for its target, marks it, and waits for the player. What each type does stands in `steps.ts`,
 * in the words of this class. All that a step sets going through them ends with it, however it ends.
 */
export class GuideProg {
  finished = false;
  /** It has found what it was looking for, and waits. */
  waitingOper = false;
  /** The player has done what it asked for, and what comes of that is still on its way. */
  private isAsked = false;
  /** Since when it has looked for its target, while nothing was on its way. */
  private since = clock.now;
  private readonly undoings: (() => void)[] = [];

  constructor(readonly guide: Guide) {
    // the screen may be blocked until it finds its target: whoever waits in vain gets out
    this.offerSkip(() => !this.waitingOper);
  }

  /** Quits the whole tutorial. */
  static checkQuit(): void {
    SysRef.guideManager.checkQuit();
  }

  get progInfo(): GuideTpl {
    return this.guide.row;
  }

  get isForce(): boolean {
    return Boolean(this.progInfo.forceGuide);
  }

  /** A tick: tries to begin, until it has. */
  checkExe(): void {
    if (this.waitingOper) return;
    const { requests } = RenderProxy.getInstance();
    const isComing = requests.isWaiting || UIStage.getInstance().coming !== undefined;
    if (isComing) this.since = clock.now;
    if (this.isAsked) {
      if (!isComing && SysRef.guideManager.hasCome(this.progInfo)) this.finishProg();
      else this.isAsked = isComing || !requests.rests;
      return;
    }
    STEPS[this.progInfo.type]?.(this);
    if (this.waitingOper || this.finished || this.guide.finished) return;
    const isElsewhere = this.progInfo.uiName && !this.getCompRoot()?.seen;
    const waited = clock.now - this.since;
    if (isElsewhere && waited >= WINDOW_LIMIT) this.leftBehind();
    else if (waited >= WAIT_LIMIT) this.guide.terminate();
  }

  checkFinishSpeakByClick(): void {
    if (PASSED_BY_ANY_TAP.includes(this.progInfo.type)) this.finishProg();
  }

  // ---- finding ----

  /** The view that the row names, while it is open. */
  getCompRoot(): View | undefined {
    return ManagerBase.getOpenedUI(this.progInfo.uiName);
  }

  /** The control that the row names, while it can be seen. */
  getComp<Kind extends Sprite = Sprite>(): Kind | undefined {
    const { uiName, compName } = this.progInfo;
    const view = this.getCompRoot();
    if (!view) return undefined;
    const control: Kind | undefined = Reflect.get(view, compName);
    if (control?.seen) return control;
    if (control) {
      SysRef.actEntranceManager.bringOut(control);
      return undefined;
    }
    AlertBox.show('提示', `引导配置的控件不存在${uiName}中${compName}`);
    this.guide.terminate();
    return undefined;
  }

  // ---- waiting ----

  /** From now on it waits, with its sound and its way out. */
  attach(): void {
    const { sound } = this.progInfo;
    this.waitingOper = true;
    const channel = sound ? SysRef.soundCtrl.playEffectSound(String(sound)) : null;
    this.atEnd(() => channel?.stop());
    this.offerSkip();
  }

  private offerSkip(isDue = () => true): void {
    const { showSkipT } = this.progInfo;
    if (showSkipT) this.after(showSkipT, () => isDue() && GuideOverlay.getMe().showSkipBtn());
  }

  /** Points at a control, wherever that moves. A forced step leaves nothing else within reach but `others`. */
  hilightTarget(target: Sprite, ...others: Sprite[]): void {
    const { bbWords, offX, offY } = this.progInfo;
    const overlay = GuideOverlay.getMe();
    this.attach();
    if (bbWords) overlay.showBubble(bbWords);
    const view = this.getCompRoot()!;
    LittleFairy.getMe().hilightTarget(view, target, offX, offY);
    this.atEnd(() => LittleFairy.getMe().hide());
    const follow = () => {
      // a window has come in between, such as that of a new level: the player deals with it first
      const isCovered = UIStage.getInstance().isBehindShield(target);
      LittleFairy.getMe().visible = !isCovered;
      if (!target.seen) this.targetLeft();
      else if (isCovered) overlay.stepAside();
      else overlay.update2TargetPos([target, ...others], this.isForce, isWindow(view));
    };
    follow();
    this.eachFrame(follow);
  }

  /** Calls at a tap anywhere, or on a control: also on a part of it that keeps its taps to itself, as items do. */
  onTap(handler: () => void, control?: Sprite): void {
    for (const one of control ? [control, ...partsThatListen(control)] : [stage]) {
      one.on('tap', this, handler);
      this.atEnd(() => one.offAll(this));
    }
  }

  after(ms: number, handler: () => void): void {
    clock.once(ms, this, handler);
  }

  eachFrame(handler: () => void): void {
    clock.frameLoop(1, this, handler);
  }

  /** What a row with a countdown does for a player who doesn't. */
  whenDue(handler: () => void): void {
    if (this.progInfo.toNextCD) this.after(this.progInfo.toNextCD, handler);
  }

  /** A control is only shown, and takes no taps meanwhile. */
  freeze(control: Sprite): void {
    const { mouseEnabled } = control;
    control.mouseEnabled = false;
    this.atEnd(() => {
      control.mouseEnabled = mouseEnabled;
    });
  }

  atEnd(undo: () => void): void {
    this.undoings.push(undo);
  }

  // ---- ending ----

  /** The player has done it. A deed that mustn't be done twice counts only when the server has carried it out. */
  carryOut(): void {
    if (!this.progInfo.protectGuideID) {
      this.finishProg();
      return;
    }
    this.cleanUp();
    this.isAsked = true;
    GuideOverlay.getMe().forceShieldBlock();
    this.offerSkip(() => !this.waitingOper);
  }

  /** The step is done. Before a forced one the screen stays blocked, so that nobody slips away in between. */
  finishProg(checkNext = true): void {
    if (this.finished || this.guide.finished) return;
    const manager = SysRef.guideManager;
    const { protectGuideID } = this.progInfo;
    this.finished = true;
    this.cleanUp();
    if (checkNext && manager.nextGuide?.progs[0]?.forceGuide) GuideOverlay.getMe().forceShieldBlock();
    else if (protectGuideID) manager.saveCheckpoint(protectGuideID);
  }

  private targetLeft(): void {
    if (this.progInfo.close2Next === 1) this.finishProg(false);
    else if (this.isErrand) {
      // it may only be hidden for a moment
      this.cleanUp();
      this.since = clock.now;
    } else this.guide.terminate();
  }

  /** Who walks away from a free step is led on. */
  private leftBehind(): void {
    if (this.isErrand) SysRef.guideManager.stray(this.guide);
    else this.guide.terminate();
  }

  private get isErrand(): boolean {
    return this.isForce && this.progInfo.offGuideID > 0;
  }

  /** Takes away all that it has put on the screen, or listens to. */
  cleanUp(): void {
    this.waitingOper = false;
    clock.cancelAll(this);
    for (const undo of this.undoings.splice(0).reverse()) undo();
    GuideOverlay.getMe().clear();
  }
}
