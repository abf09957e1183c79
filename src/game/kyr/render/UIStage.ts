import { type Control, clock, pointer, type Sprite, stage, TextInput } from '#engine';
import { KYRRender } from './KYRRender.ts';
import { depthOf, heightOf, isLayer } from './layers.ts';
import { frameOf, type Hideable, type PanelManager } from './PanelManager.ts';
import { PanelRules, type StagePosConfig } from './PanelRules.ts';
import { centre, clearTitle } from './placing.ts';
import { Shield } from './Shield.ts';
import { ViewComp } from './sysTools/comp/script/ViewComp.ts';

/** The bottom bar of the main screen. */
export interface BottomBar extends Hideable {
  /** The battlefield that is shown in place of the city, or will be as soon as it is loaded. */
  readonly field?: PanelManager;
  /** The idle fight, if the player has gone there and not come back to the city. Battles only interrupt it. */
  readonly scene?: PanelManager;
  /** Back to the main screen, closing all panels but that of `except` if asked to. */
  changeUI2HomeMode(closeAll: boolean, except?: PanelManager): void;
}

/** How long the player has had the same before him when he is no longer finding his way, in ms. */
const REST = 1500;

/**
 * Puts panels on the screen and takes them off, by the rules that they all share: whose opening closes whom, what lies
 * behind the shield, and what a tap beside them or Escape closes next. Managers say how theirs behaves in their `PanelSettings`.
 *
 * Events: "ask", for a panel that is to open, be it open already or still to be loaded; "change", whenever one has come or
 * gone, and whether it is a part of the furniture.
 */
export class UIStage extends PanelRules {
  private static me?: UIStage;

  /** Enters itself once it exists. */
  bottomBar?: BottomBar;
  /** Whether a battle runs that may not be left; it then says so. The battles' manager sets it. */
  checkForceCombat: () => boolean = () => false;

  /** The open panels. */
  private readonly nonFixed = new Set<Control>();
  /** When a panel has come or gone. */
  private changedAt = 0;
  /** Whom the player has asked for by the tap itself, and what he has tapped. */
  private readonly tapped = new WeakMap<PanelManager, Sprite>();
  /** Who was asked for last. */
  private latest?: PanelManager;
  /** Whose views were still to be loaded when they were asked for, the latest last, and who was asked for while they were. */
  private readonly awaited = new Map<PanelManager, Set<PanelManager>>();
  /** What closes now makes way for something else, and has only just come. */
  isTooQuick = false;
  /** Whom the player has closed in this frame. */
  private left: readonly PanelManager[] = [];
  /** What lay beneath them. */
  private leftOn?: PanelManager;

  private readonly shield = new Shield();

  static getInstance(): UIStage {
    UIStage.me ??= new UIStage();
    return UIStage.me;
  }

  private constructor() {
    super();
    this.click = true;
    stage.on('resize', this, this.resized);
  }

  /** The panel that the hint stands under has yet to find its new place. */
  private resized(): void {
    clock.later(this, this.refreshCloseTipPos);
  }

  // ---- opening and closing ----

  isOpen(view: Control, manager: PanelManager): boolean {
    const config = this.configs.get(view);
    return config?.cmder === manager && config.isOpen;
  }

  nonFixedOpened(): boolean {
    return this.nonFixed.size > 0;
  }

  /** The player closes the last window, and comes back to others. */
  get leadsBack(): boolean {
    return this.nonFixedOpened() || this.origins.leadsBackFrom(this.left);
  }

  /** Where a link begins: the open panels, from the front to the back, and what lies beneath them instead of the city. */
  get whereabouts(): PanelManager[] {
    const scene = this.bottomBar?.scene;
    return scene ? [...this.panelsAbove(), scene] : this.panelsAbove();
  }

  /** The player has a window before him, or waits for one that is still being loaded. */
  get isBusy(): boolean {
    return this.nonFixedOpened() || this.coming !== undefined;
  }

  /** Windows come and go: the player is finding his way, and his next tap isn't meant for what comes by itself. */
  get isRestless(): boolean {
    return this.coming !== undefined || clock.now - this.changedAt < REST;
  }

  /** Whether a question may lie down over what is open: not over another one or a tip. */
  get mayBeCovered(): boolean {
    if (this.isRestless) return false;
    const top = this.topPanel;
    const cmder = top && this.configs.get(top)!.cmder;
    return !cmder || (this.isClosable(top) && !this.free.has(cmder));
  }

  /** The player has opened it by a tap: it hasn't come with an answer, nor by itself. */
  wasTappedFor(manager: PanelManager): boolean {
    return this.tapped.has(manager);
  }

  /** Who is still being loaded: the one that was asked for last, or else an earlier one. */
  get coming(): PanelManager | undefined {
    return this.latest?.isComing ? this.latest : this.loading.at(-1);
  }

  /**
   * It opens as soon as its view is there, and beneath what was asked for meanwhile; after something that would have closed it,
   * it doesn't come any more.
   */
  askedFor(manager: PanelManager, fixUI = false): void {
    // first of all, as it may open others
    if (!fixUI && !manager.isOpen) this.origins.note(manager);
    this.awaited.delete(manager);
    // what was won is read first all the same
    for (const one of this.loading) if (!this.isSpecial(one)) this.awaited.get(one)!.add(manager);
    this.latest = manager;
    if (pointer.tapped) this.tapped.set(manager, pointer.tapped);
    else this.tapped.delete(manager);
    this.emit('ask', manager);
    if (manager.uiLoader?.view) return;
    if (!fixUI) this.awaited.set(manager, new Set());
    pointer.expect(() => manager.isComing === true);
  }

  openByMe(view: Control, manager: PanelManager): void {
    this.setStagePosConfig(view);
    const config = this.configs.get(view)!;
    config.cmder = manager;
    if (config.isOpen) {
      if (!manager.master) {
        this.raise(config, manager);
        this.bringToFront(view, config);
      }
      return;
    }
    config.isOpen = true;
    view.on('resize', this, this.resized);
    const overtakers = this.awaited.get(manager);
    this.raise(config, manager);
    const { uiStage, fixUI } = config;
    if (view.getScript(ViewComp)?.hideEarth) this.bottomBar?.hideByCmder(view, true);
    view.leadsOn = this.isSpecial(manager);
    if (!fixUI) {
      if (uiStage === KYRRender.myMain) {
        this.origins.displace(manager, () => this.eachWayBack(this.bottomBar?.scene));
        this.bottomBar?.changeUI2HomeMode(true, manager);
      } else if (isLayer(uiStage)) {
        const friends = [...(this.friends.get(manager) ?? [])].filter(({ isOpen }) => isOpen);
        this.origins.join(manager, friends);
        this.closeALLNonFixUI(manager);
      }
      this.nonFixed.add(view);
      // the page's own field stands above all that is drawn
      TextInput.focused?.blur();
    }
    uiStage.addChild(view);
    for (const other of this.stacked) {
      if (other.parent === uiStage && overtakers?.has(this.configs.get(other)!.cmder!)) uiStage.addChild(other);
    }
    for (const one of this.awaited.keys()) if (!one.isComing) this.awaited.delete(one);
    if (isLayer(uiStage)) centre(view, uiStage);
    this.changed(view, config);
  }

  closeByMe(view: Control): void {
    const config = this.configs.get(view);
    if (!config?.isOpen) return;
    if (pointer.tapped) this.forgetAskedFrom(view);
    if (view.getScript(ViewComp)?.hideEarth) this.bottomBar?.hideByCmder(view, false);
    config.isOpen = false;
    this.nonFixed.delete(view);
    if (!config.fixUI) pointer.bare(view);
    view.removeSelf();
    this.changed(view, config);
    if (!config.fixUI) {
      if (config.cmder) this.left = [...this.left, frameOf(config.cmder)];
      this.leftOn = this.bottomBar?.field;
      clock.later(this, this.goBack);
    }
    if (config.isRaised) Object.assign(config, { uiStage: KYRRender.myMain, isRaised: false });
  }

  /** The player leaves a window: what he has tapped there before, and is still being loaded, doesn't come after him. */
  private forgetAskedFrom(view: Control): void {
    for (const one of this.loading) {
      const tapped = this.tapped.get(one);
      if (tapped && tapped !== pointer.tapped && view.contains(tapped) && !this.isSpecial(one)) one.closeMe();
    }
  }

  private goBack(): void {
    const { left } = this;
    const { field, scene } = this.bottomBar ?? {};
    this.left = [];
    // a battle takes him elsewhere, and then back to where he was
    if (field !== scene || field !== this.leftOn) return;
    // furniture that is still being loaded, such as a banner, keeps nobody from coming back
    if (!this.loading.length) this.origins.goBackFrom(left, this.panelsAbove());
  }

  /** A panel of the main layer that closes nobody would open unseen beneath the shielded one from which it is called. */
  private raise(config: StagePosConfig, manager: PanelManager): void {
    if (config.fixUI || config.uiStage !== KYRRender.myMain) return;
    if (!this.free.has(manager) || !this.shielded.length) return;
    Object.assign(config, { uiStage: KYRRender.myFloat, isRaised: true });
  }

  /** All panels, or those above this one, from the front to the back; without those that wait to be read. */
  panelsAbove(view?: Control): PanelManager[] {
    const height = view ? heightOf(view) : -1;
    const above = this.stacked.filter((one) => heightOf(one) > height).reverse();
    return above.flatMap((one) => {
      const { cmder } = this.configs.get(one)!;
      return cmder && (this.isClosable(one) || !this.isSpecial(cmder)) ? cmder : [];
    });
  }

  /** Closes the panels that the opening of `except` doesn't leave open, nor `spares` names; `force` also closes special ones. */
  closeALLNonFixUI(except?: PanelManager, force = false, spares?: (cmder: PanelManager) => boolean): void {
    if (except && this.free.has(except)) return;
    const { left } = this;
    this.isTooQuick = clock.now - this.changedAt < REST;
    const overtakers = except && this.awaited.get(except);
    const stays = (cmder: PanelManager) =>
      cmder === except ||
      // a tab page goes with its frame
      cmder.master ||
      (this.isSpecial(cmder) && !force) ||
      overtakers?.has(cmder) ||
      (except && this.leavesOpen(except, cmder)) ||
      spares?.(cmder);
    for (const view of this.stacked) {
      const { cmder, uiStage } = this.configs.get(view)!;
      // so does whatever else lies in a box of another panel
      if (cmder && isLayer(uiStage) && !stays(cmder)) cmder.closeMe();
    }
    for (const cmder of this.loading) if (!stays(cmder)) cmder.closeMe();
    this.isTooQuick = false;
    // nobody has left what makes way for something else
    this.left = left;
  }

  /** Who is still being loaded, the latest last. */
  private get loading(): PanelManager[] {
    return [...this.awaited.keys()].filter(({ isComing }) => isComing);
  }

  /** What a tap beside the panels and Escape do: the player leaves the one that he sees on top, unless that waits for him. */
  closeEasyUIInStack(): void {
    const top = this.topPanel;
    if (!top || !pointer.hasSeen(top) || !this.isClosable(top)) return;
    this.forgetAskedFrom(top);
    this.configs.get(top)!.cmder?.leaveMe();
  }

  /** A battle takes the place of all panels. */
  interrupt(): void {
    this.origins.interrupt(this.eachWayBack());
  }

  /** What opens all panels again that are open now, for a battle that only interrupts them. */
  waysBack(): (() => void)[] {
    return [...this.eachWayBack().values()];
  }

  /** The same for a window and the pages in it. */
  waysBackTo(window: PanelManager): Map<PanelManager, () => void> {
    return new Map([...this.eachWayBack()].filter(([panel]) => frameOf(panel) === window));
  }

  private eachWayBack(scene?: PanelManager): Map<PanelManager, () => void> {
    const panels = this.stacked.flatMap((view) => this.configs.get(view)!.cmder ?? []);
    const cmders = scene ? [scene, ...panels] : panels;
    return new Map(
      cmders.map((cmder) => {
        const [goBack, from] = [cmder.wayBack(), this.origins.of(cmder)];
        return [cmder, () => this.origins.leadOn(goBack, from)];
      }),
    );
  }

  /** The same for the windows that can stand over a screen which somebody else opens again. */
  waysBackAbove(screen?: PanelManager): (() => void)[] {
    const mayStand = (window: PanelManager) =>
      this.free.has(window) || (screen !== undefined && this.friends.get(window)?.has(screen) === true);
    return this.stacked.flatMap((view) => {
      const { cmder } = this.configs.get(view)!;
      return cmder && mayStand(frameOf(cmder)) ? cmder.wayBack() : [];
    });
  }

  /** What the player sees before all others. A tab page goes with its frame. */
  get topPanel(): Control | undefined {
    return this.stacked.findLast((view) => isLayer(this.configs.get(view)!.uiStage));
  }

  /** What he has before him there: its tab page, if it shows one. */
  get topPage(): Control | undefined {
    const { topPanel } = this;
    return this.stacked.findLast((view) => view === topPanel || this.configs.get(view)!.cmder?.master);
  }

  /** The open panels as the player sees them, whichever was opened last: the one before all others comes last, a page after its frame. */
  private get stacked(): Control[] {
    return [...this.nonFixed].sort((one, other) => heightOf(one) - heightOf(other) || depthOf(one) - depthOf(other));
  }

  /** Whether the player closes it by a tap beside it or by Escape. */
  private isClosable(view: Control): boolean {
    return !this.configs.get(view)!.strict4Close;
  }

  // ---- the shield ----

  setUIShield(dark: boolean): void {
    this.shield.isDark = dark;
  }

  /** Whether a tap beside the panels closes the top one. */
  set click(on: boolean) {
    if (on) this.shield.on('tap', this, this.closeEasyUIInStack);
    else this.shield.off('tap', this, this.closeEasyUIInStack);
  }

  /** Whether something of the main screen or of a panel lies behind the shield of another panel. */
  isBehindShield(node: Sprite): boolean {
    return this.shield.isOver(node);
  }

  /** Places the top panel and the hint again, after a panel has changed its size. */
  refreshCloseTipPos(): void {
    const view = this.topPanel;
    const closes = view?.parent === KYRRender.myFloat && this.isClosable(view);
    const { shielded } = this;
    if (closes) clearTitle(view, shielded[shielded.indexOf(view) - 1]);
    this.shield.showHint(closes ? view : undefined);
  }

  private bringToFront(view: Control, config: StagePosConfig): void {
    const { uiStage, fixUI } = config;
    const comesForth = uiStage.children.at(-1) !== view;
    uiStage.addChild(view);
    if (fixUI) return;
    this.placeShield();
    // no finger that is on its way means what lay beneath
    if (comesForth) for (const one of [view, this.shield]) one.renew();
  }

  private changed(view: Control, config: StagePosConfig): void {
    this.changedAt = clock.now;
    this.placeShield();
    // it may show the next piece of news, and the shield closes another panel now
    view.renew();
    if (!config.fixUI) this.shield.renew();
    if (!config.fixUI && isLayer(config.uiStage) && isFullScreen(view)) {
      for (const one of this.behindFullScreens) one.hideByCmder(view, config.isOpen);
    }
    this.emit('change', config.fixUI);
  }

  /** The open panels behind which it is dark, the one in front last. */
  private get shielded(): Control[] {
    return this.stacked.filter((view) => {
      const { uiStage, noShield } = this.configs.get(view)!;
      return uiStage === KYRRender.myFloat && !noShield;
    });
  }

  private placeShield(): void {
    const { shielded, shield } = this;
    shield.lieBeneath(shielded);
    // who taps twice to open a window doesn't close it by that; what he has won he may tap away as soon as he has read it
    const top = shielded.at(-1);
    shield.leadsOn = top?.leadsOn ?? false;
    this.refreshCloseTipPos();
  }
}

/** Whether nothing can be seen behind it. */
function isFullScreen(view: Control): boolean {
  const script = view.getScript(ViewComp);
  return 'imgAdptBg' in view || Boolean(script?.autoHeight && script.hideAct);
}
