import { pointer, seenClock, stopTweens, tween } from '#engine';
import { hasten, isComing } from '#game/resource/loader/reach';
import type { SkEffect } from '#gamePlay/proxys/avatarImpl/animation/SkEffect';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import { bgStoryUI } from '#ui/bgStoryUI';
import { ManagerBase } from '../ManagerBase.ts';
import { CreateRolePanel } from './CreateRolePanel.ts';

const LIGHT = 1052;
/** The last line that still stands on the first page while it appears. */
const PAGE_TURN = 9;
/** When the next line follows, how long one takes to appear, and how the story ends; in ms. */
const PACE = 1600;
const FADE_IN = 600;
const STAY = 1000;
const FADE_OUT = 2000;
/** How quickly it makes room when the next screen has come late, in ms. */
const HASTE = 300;

/** Tells how it all began. At its end the player makes a role. */
export class BgStoryPanel extends ManagerBase<bgStoryUI> {
  /** The player has heard it, or has wanted to hear no more. */
  told = false;
  private effect: SkEffect | null = null;
  private finished = false;

  constructor() {
    super(bgStoryUI, { atlas: 'common.json', isFirst: true, strict4Close: true });
  }

  private get lines() {
    const { boxDesc1, boxDesc2 } = this.view;
    return [...boxDesc1.children, ...boxDesc2.children];
  }

  override preOpen(): void {
    const { view } = this;
    this.finished = false;
    view.alpha = 1;
    view.labSkip.visible = true;
    this.effect = ResGetTools.playSkEffect(view.boxEff, LIGHT, 'texiao', true);
    view.ani1.play();
    this.turnTo(1);
    this.lines.forEach((line, i) => {
      line.alpha = 0;
      tween(line, { alpha: 1 }, FADE_IN, { clock: seenClock, delay: PACE * i, onDone: () => this.lineShown(i + 1) });
    });
  }

  override mouse_click(): void {
    // who taps on since the loading screen sees how it begins, and so what he would miss
    const hasBegun = this.lines[1]!.alpha > 0;
    if (this.finished || !(hasBegun || pointer.means('chosen'))) return;
    for (const line of this.lines) {
      stopTweens(line);
      line.alpha = 1;
    }
    this.turnTo(2);
    this.finish();
  }

  /** Also when the line breaks: the login that follows leads on, or tells it anew. */
  override afterClose(): void {
    this.told = this.finished;
    this.effect?.destroy();
    this.view.ani1.stop();
    seenClock.cancelAll(this);
    for (const node of [this.view, ...this.lines]) stopTweens(node);
  }

  private lineShown(number: number): void {
    if (number === PAGE_TURN) this.turnTo(2);
    if (number === this.lines.length) this.finish();
  }

  private turnTo(page: 1 | 2): void {
    this.view.boxDesc1.visible = page === 1;
    this.view.boxDesc2.visible = page === 2;
  }

  private finish(): void {
    this.finished = true;
    this.view.labSkip.visible = false;
    hasten('role');
    seenClock.once(STAY, this, this.fade);
  }

  /** Who has tapped it away watches the lanterns until there is something else to see. */
  private fade(ms = FADE_OUT): void {
    if (isComing('role')) seenClock.once(HASTE, this, this.fade, HASTE);
    else tween(this.view, { alpha: 0 }, ms, { clock: seenClock, onDone: () => this.end() });
  }

  private end(): void {
    this.closeMe();
    CreateRolePanel.getMe().openMe();
  }
}
