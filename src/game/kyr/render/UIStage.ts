import { type Control, clock, Emitter, Image, pointer, type Sprite, stage } from '#engine';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { KYRRender } from './KYRRender.ts';
import type { Hideable, PanelManager } from './PanelManager.ts';
import { ViewComp } from './sysTools/comp/script/ViewComp.ts';
import { UILevel } from './sysTools/UILevel.ts';

/** Where a view goes and how it behaves there. */
export interface StagePosConfig {
  /** A layer, or any box, such as one inside a frame that shows tab pages. */
  uiStage: Sprite;
  /** It was called from above its own layer, and stands up there until it closes. */
  isRaised?: boolean;
  /** It is part of the furniture: it closes nobody, and nobody closes it. */
  fixUI: boolean;
  /** It pops up without darkening what lies behind it. */
  noShield: boolean;
  /** Neither a tap beside it nor Escape closes it. */
  strict4Close: boolean;
  isOpen: boolean;
  /** Which opening was its latest, of all that there were. */
  opening: number;
  /** On whose behalf it was opened last. */
  cmder?: PanelManager;
}

/** The bottom bar of the main screen. */
export interface BottomBar extends Hideable {
  /** Back to the main screen, closing all panels but that of `except` if asked to. */
  changeUI2HomeMode(closeAll: boolean, except?: PanelManager): void;
}

/** How far below the panel the middle of the hint stands that a tap beside it closes it. */
const HINT_GAP = 38;
/** How high a window's title is, and its button to close it. */
const TITLE = 80;
/** How long the player has had the same before him when he is no longer finding his way, in ms. */
const REST = 1500;

/**
 * Puts panels on the screen and takes them off, by the rules that they all share: whose opening closes whom, what lies
 * behind the shield, and what a tap beside them or Escape closes next. Managers say how theirs behaves in their `PanelSettings`.
 *
 * Event: "change", whenever a panel has come or gone, and whether it is a part of the furniture.
 */
export class UIStage extends Emitter {
  private static me?: UIStage;

  /** Enters itself once it exists. */
  bottomBar?: BottomBar;
  /** Whether a battle runs that may not be left; it then says so. The battles' manager sets it. */
  checkForceCombat: () => boolean = () => false;

  private readonly configs = new WeakMap<Sprite, StagePosConfig>();
  /** The open panels, and which of them the player can close and which are shielded; the latest last. */
  private nonFixed: Control[] = [];
  private easyClose: Control[] = [];
  private shielded: Control[] = [];
  private openings = 0;
  /** When a panel has come or gone. */
  private changedAt = 0;
  /** How many openings there had been when somebody was asked for who isn't there yet. */
  private readonly askedAt = new WeakMap<PanelManager, number>();
  /** Who was asked for last. */
  private latest?: PanelManager;
  /** Whose views were still to be loaded when they were asked for, the latest last. */
  private awaited: PanelManager[] = [];
  /** How often a panel was asked for. */
  calls = 0;
  /** Who was asked for by the link that is being followed, if one is. */
  private asked?: PanelManager[];
  /** By command, whether the player is still where he was when it was last sent. */
  private readonly askedFrom = new Map<string, () => boolean>();
  private readonly centred = new WeakSet<Control>();

  // held weakly: each question has a manager of its own, which goes with it
  private readonly free = new WeakSet<PanelManager>();
  private readonly friends = new WeakMap<PanelManager, Set<PanelManager>>();
  private readonly special = new WeakSet<PanelManager>();
  private readonly chlgRetPanels = new Set<PanelManager>();
  private readonly behindFullScreens = new Set<Hideable>();

  private readonly shield = new Image();
  private readonly closeTip = new Image();

  static getInstance(): UIStage {
    UIStage.me ??= new UIStage();
    return UIStage.me;
  }

  private constructor() {
    super();
    this.shield.name = 'uiShield';
    this.shield.mouseEnabled = true;
    this.closeTip.name = 'imgCloseTip';
    this.closeTip.centerX = 0;
    this.closeTip.anchorY = 0.5;
    this.shield.addChild(this.closeTip);
    this.click = true;
    stage.on('resize', this, this.fitShield);
    this.fitShield();
  }

  // ---- what features say about their panels ----

  /** Only the first one for a view counts; a view's own script has the last word on its layer. */
  setStagePosConfig(view: Control, wanted: Partial<Omit<StagePosConfig, 'isOpen' | 'opening' | 'cmder'>> = {}): void {
    if (this.configs.has(view)) return;
    const { fixUI = false, noShield = false, strict4Close = false } = wanted;
    const script = view.getScript(ViewComp);
    const uiStage = script
      ? UILevel.getUIStage(script.lev)
      : (wanted.uiStage ?? UILevel.getUIStage(fixUI ? UILevel.MAIN : UILevel.POP));
    this.configs.set(view, { uiStage, fixUI, noShield, strict4Close, isOpen: false, opening: 0 });
  }

  getStagePosConfig(view: Control): StagePosConfig | undefined {
    return this.configs.get(view);
  }

  /** Its opening closes no other panel: tips, confirmations. */
  setFree(manager: PanelManager): void {
    this.free.add(manager);
  }

  /** The opening of `manager` leaves `other` open. */
  setFriend(manager: PanelManager, other: PanelManager): void {
    this.friends.set(manager, (this.friends.get(manager) ?? new Set()).add(other));
  }

  /** Whether the opening of one panel leaves another one open. */
  leavesOpen(manager: PanelManager, other: PanelManager): boolean {
    return this.free.has(manager) || this.friends.get(manager)?.has(other) === true;
  }

  /** Only a forced general close closes it. */
  addSpeCmder(manager: PanelManager): void {
    this.special.add(manager);
  }

  isSpecial(manager: PanelManager): boolean {
    return this.special.has(manager);
  }

  /** The results of battles: one at a time. */
  registerChlgRetPanel(manager: PanelManager): void {
    this.chlgRetPanels.add(manager);
  }

  closeOtherChlgRetPanel(keep?: PanelManager): void {
    for (const panel of this.chlgRetPanels) if (panel !== keep && panel.isOpen) panel.closeMe();
  }

  /** The player reads how a battle went, or will as soon as the window that tells him is loaded. */
  get showsChlgRet(): boolean {
    return [...this.chlgRetPanels].some((panel) => panel.isOpen || panel.isComing);
  }

  /** Whoever is never seen behind a panel that fills the screen needn't be drawn there: it is hidden meanwhile. */
  hideBehindFullScreens(furniture: Hideable): void {
    this.behindFullScreens.add(furniture);
  }

  // ---- opening and closing ----

  isOpen(view: Control, manager: PanelManager): boolean {
    const config = this.configs.get(view);
    return config?.cmder === manager && config.isOpen;
  }

  nonFixedOpened(): boolean {
    return this.nonFixed.length > 0;
  }

  /** The player has a window before him, or waits for one that is still being loaded. */
  get isBusy(): boolean {
    return this.nonFixedOpened() || this.latest?.isComing === true;
  }

  /** Whether a question may lie down over what is open: not over another one or a tip, nor while windows come and go. */
  get mayBeCovered(): boolean {
    if (this.latest?.isComing || clock.now - this.changedAt < REST) return false;
    const top = this.topPanel;
    const cmder = top && this.configs.get(top)!.cmder;
    return !cmder || (this.easyClose.includes(top) && !this.free.has(cmder));
  }

  /**
   * For an answer that leads on from here: tells whether the player is still there, with nothing else before him. What closes
   * or opens with his tap doesn't count, nor does what he only has to read.
   */
  watchPlace(): () => boolean {
    let isHere = () => true;
    const look = () => {
      const place = this.topPanel;
      const coming = this.latest?.isComing ? this.latest : undefined;
      const counts = (view: Control) => {
        const { cmder } = this.configs.get(view)!;
        return cmder !== undefined && cmder !== coming && !this.isSpecial(cmder);
      };
      isHere = () => {
        if (place && !this.configs.get(place)!.isOpen) return false;
        const height = place ? heightOf(place) : -1;
        return !this.nonFixed.some((view) => heightOf(view) > height && counts(view));
      };
    };
    clock.later(look, look);
    return () => isHere();
  }

  /** Notes where the player is as a command is sent. */
  noteQuestion(cmd: string): void {
    this.askedFrom.set(cmd, this.watchPlace());
  }

  /** Whether he is still where he was when this command was last sent. */
  isWhereAsked(cmd: string): boolean {
    return this.askedFrom.get(cmd)?.() ?? false;
  }

  /**
   * It opens as soon as its view is there. A friend that has opened above it meanwhile stays there; after something that would
   * have closed it, it doesn't come any more.
   */
  askedFor(manager: PanelManager, fixUI = false): void {
    this.calls++;
    this.asked?.push(manager);
    this.askedAt.set(manager, this.openings);
    this.latest = manager;
    if (manager.uiLoader?.view) return;
    if (!fixUI) this.awaited = [...without(this.awaited, manager), manager];
    // until it is loaded, the second of two quick taps would still reach what has asked for it
    pointer.renew();
  }

  openByMe(view: Control, manager: PanelManager): void {
    this.setStagePosConfig(view);
    const config = this.configs.get(view)!;
    config.cmder = manager;
    config.opening = ++this.openings;
    if (config.isOpen) {
      if (!manager.master) this.bringToFront(view, config);
      return;
    }
    config.isOpen = true;
    this.raise(config, manager);
    const { uiStage, fixUI, strict4Close } = config;
    if (view.getScript(ViewComp)?.hideEarth) this.bottomBar?.hideByCmder(view, true);
    if (!fixUI) {
      if (uiStage === KYRRender.myMain) this.bottomBar?.changeUI2HomeMode(true, manager);
      else if (isLayer(uiStage)) this.closeALLNonFixUI(manager);
      this.nonFixed.push(view);
      if (!strict4Close) this.easyClose.push(view);
      if (isShielded(config)) this.shielded.push(view);
    }
    uiStage.addChild(view);
    for (const later of this.openedAbove(manager)) if (later.parent === uiStage) uiStage.addChild(later);
    this.askedAt.delete(manager);
    this.awaited = this.awaited.filter(({ isComing }) => isComing);
    if (isLayer(uiStage) && centre(view, uiStage)) this.centred.add(view);
    this.changed(view, config);
  }

  closeByMe(view: Control): void {
    const config = this.configs.get(view);
    if (!config?.isOpen) return;
    if (view.getScript(ViewComp)?.hideEarth) this.bottomBar?.hideByCmder(view, false);
    config.isOpen = false;
    this.nonFixed = without(this.nonFixed, view);
    this.easyClose = without(this.easyClose, view);
    this.shielded = without(this.shielded, view);
    view.removeSelf();
    this.changed(view, config);
    if (config.isRaised) Object.assign(config, { uiStage: KYRRender.myMain, isRaised: false });
  }

  /** A panel of the main layer that closes nobody would open unseen beneath the shielded one from which it is called. */
  private raise(config: StagePosConfig, manager: PanelManager): void {
    if (config.fixUI || config.uiStage !== KYRRender.myMain) return;
    if (!this.free.has(manager) || !this.shielded.length) return;
    Object.assign(config, { uiStage: KYRRender.myFloat, isRaised: true });
  }

  /** From the front to the back, without those that wait to be read. */
  panelsAbove(view: Control): PanelManager[] {
    const height = heightOf(view);
    const above = this.stacked.filter((one) => heightOf(one) > height).reverse();
    return above.flatMap((one) => {
      const { cmder } = this.configs.get(one)!;
      return cmder && (this.easyClose.includes(one) || !this.isSpecial(cmder)) ? cmder : [];
    });
  }

  /** Follows a link. If what that asks for, or its frame, is open already, whatever else lies above it closes. */
  follow<Result>(link: () => Result): Result {
    if (this.asked) return link();
    const above = new Map(this.stacked.map((view) => [this.configs.get(view)!.cmder, this.panelsAbove(view)]));
    const asked: PanelManager[] = [];
    this.asked = asked;
    let result: Result;
    try {
      result = link();
    } finally {
      this.asked = undefined;
    }
    const frames = new Set(asked.map(frameOf));
    const inTheWay = [...frames].flatMap((frame) => above.get(frame) ?? []);
    for (const panel of inTheWay) if (!frames.has(frameOf(panel))) panel.closeMe();
    return result;
  }

  /** Closes the panels that the opening of `except` doesn't leave open; `force` also closes special ones. */
  closeALLNonFixUI(except?: PanelManager, force = false): void {
    if (except && this.free.has(except)) return;
    const above = except ? this.openedAbove(except) : [];
    const stays = (cmder: PanelManager) =>
      cmder === except ||
      // a tab page goes with its frame
      cmder.master ||
      (this.isSpecial(cmder) && !force) ||
      (except && this.leavesOpen(except, cmder));
    for (const view of [...this.nonFixed]) {
      const { cmder } = this.configs.get(view)!;
      if (cmder && !above.includes(view) && !stays(cmder)) cmder.closeMe();
    }
    for (const cmder of this.awaitedBefore(except)) if (!stays(cmder)) cmder.closeMe();
  }

  /** Who was asked for before this one, and is still being loaded. */
  private awaitedBefore(manager?: PanelManager): PanelManager[] {
    const place = manager ? this.awaited.indexOf(manager) : -1;
    const before = place < 0 ? this.awaited : this.awaited.slice(0, place);
    return before.filter(({ isComing }) => isComing);
  }

  /** Who has opened since this one was asked for, as its friend. */
  private openedAbove(manager: PanelManager): Control[] {
    const since = this.askedAt.get(manager);
    if (since === undefined) return [];
    return this.nonFixed.filter((view) => {
      const { opening, cmder } = this.configs.get(view)!;
      return opening > since && cmder !== undefined && this.friends.get(cmder)?.has(manager) === true;
    });
  }

  /** What a tap beside the panels and Escape do: the player leaves the one that he sees on top, unless that waits for him. */
  closeEasyUIInStack(): void {
    const top = this.topPanel;
    if (top && this.easyClose.includes(top)) this.configs.get(top)!.cmder?.leaveMe();
  }

  /** What opens all panels again that are open now, for a battle that only interrupts them. */
  waysBack(): (() => void)[] {
    return this.stacked.flatMap((view) => this.configs.get(view)!.cmder?.wayBack() ?? []);
  }

  /** The same for the windows that can stand over a screen which somebody else opens again. */
  waysBackAbove(): (() => void)[] {
    return this.stacked.flatMap((view) => {
      const { cmder } = this.configs.get(view)!;
      return cmder && this.free.has(cmder.master ?? cmder) ? cmder.wayBack() : [];
    });
  }

  /** A tab page goes with its frame. */
  private get topPanel(): Control | undefined {
    return this.stacked.findLast((view) => isLayer(this.configs.get(view)!.uiStage));
  }

  /** The open panels as the player sees them, whichever was opened last: the one before all others comes last, a page after its frame. */
  private get stacked(): Control[] {
    return this.nonFixed.toSorted((one, other) => heightOf(one) - heightOf(other) || depthOf(one) - depthOf(other));
  }

  // ---- the shield ----

  setUIShield(dark: boolean): void {
    this.shield.skin = dark ? getFullResUrl('uiACBase', 'img_heidi.png') : getFullResUrl('uiCommon', 'img_maskdi.png');
  }

  /** Whether a tap beside the panels closes the top one. */
  set click(on: boolean) {
    if (on) this.shield.on('tap', this, this.closeEasyUIInStack);
    else this.shield.off('tap', this, this.closeEasyUIInStack);
  }

  /** Whether something of the main screen or of a panel lies behind the shield of another panel. */
  isBehindShield(node: Sprite): boolean {
    const { myMain, myFloat } = KYRRender;
    if (!this.shield.parent) return false;
    let panel = node;
    while (panel.parent && !isLayer(panel.parent)) panel = panel.parent;
    if (panel.parent !== myFloat) return panel.parent === myMain;
    return myFloat.children.indexOf(panel) < myFloat.children.indexOf(this.shield);
  }

  /** Places the top panel and the hint again, after a panel has changed its size. */
  refreshCloseTipPos(): void {
    const view = this.topPanel;
    this.closeTip.visible = view?.parent === KYRRender.myFloat && this.easyClose.includes(view);
    if (!view || !this.closeTip.visible) return;
    this.clearTitle(view);
    this.closeTip.skin = getFullResUrl('uiACBase', 'tx_close.png');
    this.closeTip.y = view.toNode({ x: 0, y: view.height }, this.shield).y + HINT_GAP;
  }

  /** Two titles half on each other can't be read: where there is room, a window stands below the title of the one beneath. */
  private clearTitle(view: Control): void {
    if (!this.centred.has(view)) return;
    view.centerY = 0;
    const beneath = this.shielded[this.shielded.indexOf(view) - 1];
    if (!beneath || !this.centred.has(beneath)) return;
    const layer = KYRRender.myFloat;
    const top = topOf(view, layer);
    const lower = top - topOf(beneath, layer);
    const missing = TITLE - lower;
    const fits = top + view.height + missing + 2 * HINT_GAP <= layer.height;
    if (lower > 0 && missing > 0 && fits) view.centerY = missing;
  }

  private bringToFront(view: Control, config: StagePosConfig): void {
    config.uiStage.addChild(view);
    if (config.fixUI) return;
    this.nonFixed = toEnd(this.nonFixed, view);
    this.easyClose = toEnd(this.easyClose, view);
    this.shielded = toEnd(this.shielded, view);
    this.placeShield();
  }

  private changed(view: Control, config: StagePosConfig): void {
    this.changedAt = clock.now;
    this.placeShield();
    // the shield closes another panel now, and the view may show the next piece of news
    pointer.renew(view, this.shield);
    if (!config.fixUI && isLayer(config.uiStage) && isFullScreen(view)) {
      for (const one of this.behindFullScreens) one.hideByCmder(view, config.isOpen);
    }
    this.emit('change', config.fixUI);
  }

  /** The shield lies right beneath the topmost panel that wants one. */
  private placeShield(): void {
    const layer = KYRRender.myFloat;
    const panels = layer.children.filter((child) => child !== this.shield);
    const top = panels.findLastIndex((child) => this.shielded.includes(child as Control));
    if (top < 0) this.shield.removeSelf();
    else layer.addChildAt(this.shield, top);
    this.refreshCloseTipPos();
  }

  /** Covers the layer also where that keeps clear of the device's bars. */
  private fitShield(): void {
    const { myFloat } = KYRRender;
    this.shield.centerX = 0;
    this.shield.y = myFloat.clip?.y ?? myFloat.pivotY;
    this.shield.size(stage.width + 10, stage.height / myFloat.scaleY);
    // the panel that the hint stands under has yet to find its new place
    if (this.shield.parent) clock.later(this, this.refreshCloseTipPos);
  }
}

/** From the back to the front. */
const layers = (): Sprite[] => [KYRRender.myMain, KYRRender.myFloat, KYRRender.myTips, KYRRender.myAlert];

const isLayer = (node: Sprite): boolean => layers().includes(node);

/** A tab page is as high as its frame. */
function heightOf(view: Sprite): number {
  let panel = view;
  while (panel.parent && !isLayer(panel.parent)) panel = panel.parent;
  const layer = panel.parent;
  return layer ? layers().indexOf(layer) + layer.children.indexOf(panel) / layer.children.length : -1;
}

/** A page may itself be the frame of others. */
const frameOf = (panel: PanelManager): PanelManager => (panel.master ? frameOf(panel.master) : panel);

/** How many others it lies in. */
const depthOf = ({ parent }: Sprite): number => (parent ? 1 + depthOf(parent) : 0);

function isShielded({ uiStage, noShield }: StagePosConfig): boolean {
  return uiStage === KYRRender.myFloat && !noShield;
}

/** Whether nothing can be seen behind it. */
function isFullScreen(view: Control): boolean {
  const script = view.getScript(ViewComp);
  return 'imgAdptBg' in view || Boolean(script?.autoHeight && script.hideAct);
}

const topOf = (view: Control, layer: Sprite) => view.toNode({ x: 0, y: 0 }, layer).y;

/** A panel that says nothing about its place stands in the middle. Tells whether it was put there from top to bottom. */
function centre(view: Control, layer: Sprite): boolean {
  const { x, y, left, right, centerX, top, bottom, centerY } = view;
  const free = (...places: (number | undefined)[]) => places.every((place) => place === undefined);
  if (!x && free(left, right, centerX) && view.width < layer.width) view.centerX = 0;
  const isMiddle = !y && free(top, bottom, centerY) && view.height < layer.height;
  if (isMiddle) view.centerY = 0;
  return isMiddle;
}

function without<Kind>(list: readonly Kind[], one: Kind): Kind[] {
  return list.filter((other) => other !== one);
}

function toEnd<Kind>(list: readonly Kind[], one: Kind): Kind[] {
  return list.includes(one) ? [...without(list, one), one] : [...list];
}
