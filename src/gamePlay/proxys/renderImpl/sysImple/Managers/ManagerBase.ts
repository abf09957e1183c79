import { type Control, clock, makeAhead, pointer, type Sprite, stopwatch, type View } from '#engine';
import type { CommandId, RequestId } from '#game/kyr/netconnection/command';
import { KYRRender } from '#game/kyr/render/KYRRender';
import { followLink } from '#game/kyr/render/links';
import { frameOf, type Hideable, type PanelManager } from '#game/kyr/render/PanelManager';
import { dayOf } from '#game/kyr/render/sysTools/calendar';
import { TabNav } from '#game/kyr/render/sysTools/comp/TabNav';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { UIStage } from '#game/kyr/render/UIStage';
import { HeldButtons, noteOpeners, tappedPath } from '../HeldButtons.ts';
import { RenderProxy } from '../RenderProxy.ts';
import { SysRef } from '../SysRef.ts';
import { UIApe, type ViewClass } from '../UIApe.ts';
import { askOnOpening } from '../whereabouts.ts';
import { KeptPlaces, placesIn } from './KeptPlaces.ts';
import { PanelHooks } from './PanelHooks.ts';
import type { PanelSettings } from './PanelSettings.ts';
import { settingsIn, showFromTop, tabsIn } from './tabsAndBars.ts';
import { Upkeep } from './Upkeep.ts';

/** A panel whose set-up takes so many ms leaves no room for more in that frame. */
const LONG = 5;

/**
 * A feature: what it hears, what it shows, what it sends. It lives as long as the page, and has at most one view, which is
 * loaded when it is first opened and kept from then on.
 *
 *     export class LongmaiSeason extends ManagerBase<longmai11UI> {
 *       constructor() {
 *         super(longmai11UI, { atlas: 'longmai.json', free: true });
 *       }
 *       override initManager() { this.listen(DragonVeinCmd.RET_DETAIL, this.takeMine); }
 *       override initPanel() { this.view.btnJoin.on('tap', this, this.join); }
 *       override draw() { … }
 *     }
 *
 * Nobody calls `new`: `LongmaiSeason.getMe()` gives the one that there is. The README of the features tells the rest.
 */
export abstract class ManagerBase<Kind extends View = View> extends PanelHooks<Kind> implements PanelManager, Hideable {
  static readonly #managers = new Map<unknown, ManagerBase>();
  static readonly #loaders = new Map<ViewClass, UIApe>();
  /** Who wants to know when a view is there for the first time. */
  static readonly #expectant = new Map<ViewClass, ManagerBase[]>();
  static readonly #openedUIs = new Map<string, View>();

  readonly uiClass?: ViewClass<Kind>;
  uiLoader?: UIApe<Kind>;
  /** Its panel has been opened at least once. */
  protected _uiInited = false;

  readonly #settings: PanelSettings;
  #master?: ManagerBase;
  readonly #slaves = new Set<ManagerBase>();
  /** The tab page that opens as soon as its frame has. */
  #waitingSlave?: ManagerBase;
  /** How it opens once its view is there, if it still shall. */
  #wish?: { fromTab?: TabNav; tapped: readonly Sprite[] };
  #askedForAt = 0;
  /** Whatever was tapped for it shows until then that this was heard. */
  readonly #caller = new HeldButtons();
  #preparing = false;
  readonly #hiders = new Set<object>();
  #whenGone?: (wasRead: boolean) => void;
  /** Owns the base's timed calls, so that a feature may cancel all of its own. */
  readonly #chores = {};
  readonly #places = new KeptPlaces();
  readonly #upkeep: Upkeep;

  /** What the player comes for, as the hooks of that opening find it. Each says what it is: `declare protected errand?: Tag`. */
  protected errand?: unknown;
  /** The item for which it is being opened. */
  #sought?: { itemId: number; isHeld: boolean };

  constructor(uiClass?: ViewClass<Kind>, settings: PanelSettings = {}) {
    super();
    this.uiClass = uiClass;
    this.#settings = settings;
    this.#upkeep = new Upkeep(this, settings);
  }

  /** The one manager of this class. */
  static getMe<Manager extends ManagerBase>(this: new () => Manager): Manager {
    let me = ManagerBase.#managers.get(this) as Manager | undefined;
    if (!me) {
      me = new this();
      ManagerBase.#managers.set(this, me);
      me.setUp();
    }
    return me;
  }

  static getUILoader(viewClass: ViewClass): UIApe | undefined {
    return ManagerBase.#loaders.get(viewClass);
  }

  /** An open view by its name. */
  static getOpenedUI(name: string): View | undefined {
    return ManagerBase.#openedUIs.get(name);
  }

  /** Enters it with everybody whom it wants to hear, when all of its fields are there. */
  setUp(): this {
    const { uiClass } = this;
    const { free, special, single = true } = this.#settings;
    if (free) UIStage.getInstance().setFree(this);
    if (special) UIStage.getInstance().addSpeCmder(this);
    this.initManager();
    if (uiClass && single && !ManagerBase.getUILoader(uiClass)?.view) {
      ManagerBase.#expectant.set(uiClass, [...(ManagerBase.#expectant.get(uiClass) ?? []), this]);
    }
    return this;
  }

  // ---- opening and closing ----

  /** Its view, from `initPanel` on. */
  get view(): Kind {
    return this.uiLoader!.view!;
  }

  /** It was asked for, and opens as soon as its view is there. */
  get isComing(): boolean {
    return this.#wish !== undefined;
  }

  get isOpen(): boolean {
    const view = this.uiLoader?.view;
    return view !== undefined && UIStage.getInstance().isOpen(view, this);
  }

  /** It is open, or will be as soon as its view is there. An answer may come in between. */
  get isOpenOrComing(): boolean {
    return this.isOpen || this.isComing;
  }

  /**
   * What the player has saved here is on its way, and the panel has closed. Where he would find the old state, and go on from
   * that, `beforeOpen` asks this: what he taps to come back then stays down.
   */
  protected get isBeingSaved(): boolean {
    const view = this.uiLoader?.view;
    return view !== undefined && !this.isOpen && RenderProxy.getInstance().requests.isAskedIn(view);
  }

  get master(): ManagerBase | undefined {
    return this.#master;
  }

  /** Whether it opens even during a battle that may not be left. */
  get isGuideUI(): boolean {
    return this.#settings.isGuideUI ?? false;
  }

  /** Whether its panel may open now; if not, the player is told why. Tabs ask this before they are selected. */
  mayOpen(): boolean {
    const { funcId } = this.#settings;
    return (!funcId || SysRef.funcopenManager.panelCanOpen(funcId)) && this.beforeOpen();
  }

  /** The function that lets the player in here. A page mostly has none but that of its frame. */
  get #entry(): number | undefined {
    return this.#settings.funcId ?? (this.#master ? this.#master.#entry : undefined);
  }

  /** Its function has yet to open. */
  get isClosed(): boolean {
    const funcId = this.#entry;
    return funcId !== undefined && !SysRef.funcopenManager.sysAvailable(funcId);
  }

  /** A button that leads here is gray for as long as its function is closed. */
  bindWay(way: Control): void {
    const funcId = this.#entry;
    if (funcId) SysRef.funcopenManager.dimWay(way, funcId);
  }

  /**
   * Opens its panel, as soon as that is loaded, and its frame first. Gives false when it may not. Tabs name themselves; any
   * other argument is ignored, so it may answer a tap.
   */
  openMe(from?: object): boolean {
    const fromTab = from instanceof TabNav ? from : undefined;
    if (!this.uiClass || !this.mayOpen()) return false;
    // a login opens the furniture again, also when the line has come back in the middle of a battle
    const isInPlace = this.isOpen && this.#settings.fixUI;
    if (!this.isGuideUI && !isInPlace && UIStage.getInstance().checkForceCombat()) return false;
    const { master } = this;
    if (master && !master.isOpen && !this.isOpen) {
      // a tab that is selected while its frame is closed doesn't open it, nor does it replace what somebody has asked for
      if (!fromTab || !master.#waitingSlave) master.#waitingSlave = this;
      if (fromTab) return true;
      if (master.openMe()) {
        // built beside that of its frame, so that the player doesn't wait for one after the other
        this.#getLoader(this.uiClass).load();
        return true;
      }
      master.#waitingSlave = undefined;
      return false;
    }
    const loader = this.#getLoader(this.uiClass);
    this.#wish = { fromTab, tapped: tappedPath() };
    this.#askedForAt = clock.now;
    this.#caller.add();
    this.#upkeep.awaitMidnight();
    UIStage.getInstance().askedFor(this, this.#settings.fixUI);
    if (this._uiInited) ManagerBase.#openPrepared(this);
    else if (loader.view) this.#viewLoaded();
    else {
      loader.once('loaded', this, this.#viewLoaded);
      loader.load();
    }
    return true;
  }

  /** Opens it for something. Who isn't let in, or changes his mind before it is there, finds it the next time as it always is. */
  protected comeFor(errand: unknown, open = () => this.openMe()): boolean {
    this.errand = errand;
    const opens = open();
    if (!opens) this.errand = undefined;
    return opens;
  }

  /** Opens its panel for a link. If that or its frame is open already, whatever lies above it closes. */
  leadHere(itemId?: number, isHeld = false): boolean {
    const other = itemId && (isHeld ? this.takerOf(itemId) : this.giverOf(itemId));
    if (other && other !== this) {
      if (!this.mayOpen()) return false;
      // whom the other one refuses is let in here
      if (other.leadHere(itemId, isHeld)) return true;
    }
    // it opens above whatever the player has open here
    if (this.isOpen && itemId && !isHeld && followLink(() => this.openSource(itemId))) return true;
    this.#sought = itemId ? { itemId, isHeld } : undefined;
    const opens = followLink(() => this.openMe());
    if (!opens) this.#sought = undefined;
    return opens;
  }

  /**
   * Closes its panel because what it shows is over, and whatever was opened above it, but not where a link has led from there.
   * What was won, and how a battle went, waits to be read. Somebody who sees it go is told why: once, however many close.
   */
  closeWithAbove(why = ''): void {
    if (why && this.isOpen) clock.later(SendMsgTools, SendMsgTools.message, why);
    const stage = UIStage.getInstance();
    const above = this.isOpen ? stage.panelsAbove(this.view) : [];
    const elsewhere = above.findLastIndex((panel) => stage.origins.hasLed(this, panel));
    for (const panel of above.slice(elsewhere + 1)) {
      if (!stage.isSpecial(panel) && !panel.staysAlone?.()) panel.closeMe();
    }
    this.closeMe();
  }

  /** What it was opened from is over, or the line is lost: `true` leaves it open nevertheless. */
  staysAlone(): boolean {
    return this.#settings.standsAlone ?? false;
  }

  /** Closes its panel and the pages in it; and the frame that it is a page of, unless `true` or a tab asks for it. */
  closeMe(keep?: unknown): void {
    if (pointer.inVain) return;
    const { isOpen, master } = this;
    // a frame that opens turns its tabs before the page that it was opened for comes
    if (!(keep instanceof TabNav)) this.#sought = this.errand = undefined;
    const waits = master !== undefined && master.#waitingSlave === this && !(keep instanceof TabNav);
    const isGivenUp = this.isComing && !isOpen;
    if (!isOpen && !isGivenUp && !waits) return;
    this.#forgetWish();
    this.forgetWanted();
    this.#upkeep.end();
    this.#waitingSlave = undefined;
    this.#places.forget();
    if (waits) master.#waitingSlave = undefined;
    if (isOpen) {
      const { view } = this;
      if (ManagerBase.#openedUIs.get(view.name) === view) ManagerBase.#openedUIs.delete(view.name);
      UIStage.getInstance().closeByMe(view);
    }
    // a page that never showed leaves its frame alone, unless that was only coming for it
    if ((isOpen || waits) && keep !== true && !(keep instanceof TabNav)) master?.closeMe();
    for (const slave of this.#slaves) slave.closeMe();
    if (isOpen) this.afterClose();
    else if (isGivenUp) this.givenUp();
    const whenGone = this.#whenGone;
    this.#whenGone = undefined;
    whenGone?.(isOpen && !UIStage.getInstance().isTooQuick);
  }

  /** Calls once, when its panel closes, or is given up. It wasn't read if it made way for something else at once. */
  onceGone(whenGone: (wasRead: boolean) => void): void {
    this.#whenGone = whenGone;
  }

  /** Closes its panel when what the player has asked for there is done, but not one that he has opened since. */
  protected closeOnResult(cmd: CommandId, codes: number | readonly number[]): void {
    this.onResult(cmd, codes, this.closeIfAskedHere);
  }

  /**
   * For `request`: closes its panel when the server has taken what the player has put together there, which this message tells.
   * After a refusal or a lost line he still has all of it, and can send it again.
   */
  closeUpon(taken: CommandId) {
    return (answer?: CommandId): void => {
      if (answer === taken) this.closeIfAskedHere();
    };
  }

  /** The same for answers that another manager hears. */
  closeIfAskedHere(): void {
    if (this.wasAskedHere) this.closeMe();
  }

  /** Whether what managers are hearing answers something that was asked since this panel was opened, and not before. */
  protected get wasAskedHere(): boolean {
    return RenderProxy.getInstance().requests.askedAt >= this.#askedForAt;
  }

  /** A tap beside it and Escape lead where its own way out does. */
  leaveMe(): void {
    const { btnClose } = this.view as { btnClose?: Sprite };
    if (btnClose?.visible) btnClose.emit('tap');
    else this.closeMe();
  }

  /**
   * What opens it again as it stands now: its tabs, camps, how far down, and what was typed. Whoever may show something else by
   * then says how it is to `open`.
   */
  wayBack(open: () => unknown = () => this.openMe()): () => void {
    const tabs = tabsIn(this.view).map((tab) => ({ tab, index: tab.selectedIndex }));
    const places = placesIn(this.view);
    const settings = settingsIn(this.view);
    return () => {
      open();
      if (!this.isOpen) return;
      for (const { tab, index } of tabs) tab.selectedIndex = index;
      // its pages come back after it, and may still have it scroll
      clock.later(this.#chores, ManagerBase.#returnTo, this, places, settings);
    };
  }

  /** A way back for what shows only what it has been told: if that holds until midnight, nobody reads it on another day. */
  protected whileItHolds(goBack: () => void): () => void {
    const { forToday } = this.#settings;
    const day = dayOf(serverTime());
    return () => {
      if (!forToday || dayOf(serverTime()) === day) goBack();
    };
  }

  openOrClose(): void {
    const stage = UIStage.getInstance();
    if (!this.isOpen) this.openMe();
    // who has asked for another one, and comes back before that is there, stays here
    else if (stage.coming) stage.closeALLNonFixUI(this.master ?? this);
    else this.closeMe();
  }

  /** The state has changed: an open panel is drawn again at the end of the frame, once however often this is said. */
  redraw(): void {
    if (this.isOpen) clock.later(this.#chores, ManagerBase.#drawIfOpen, this);
  }

  /** Only time has passed, or what he has claimed is told: the lists stay where the player has them. */
  drawInPlace(): void {
    if (!this.isOpen) return;
    this.#places.stayAt(placesIn(this.view));
    this.#draw();
  }

  /** Hides its view for as long as anybody wants that. */
  hideByCmder(commander: object, hide: boolean): void {
    if (hide) this.#hiders.add(commander);
    else this.#hiders.delete(commander);
    clock.later(this.#chores, ManagerBase.#applyHiding, this);
  }

  /** Shows what has come with the answer to a command: in its open panel, or else it opens for who is still there. */
  protected showAnswer(cmd: RequestId): void {
    if (this.isOpen) this.redraw();
    else if (this.isWhereAsked(cmd)) this.openMe();
  }

  /** Makes this a tab page of another one's panel. */
  setMasterManager(master: ManagerBase): void {
    this.#master = master;
    master.#slaves.add(this);
  }

  // ---- the view ----

  /** Gives back a closed view that is its own (`single: false`). The next opening makes a new one, from `initPanel` on. */
  protected releaseView(): void {
    this.uiLoader?.release();
    this.uiLoader = undefined;
    this._uiInited = false;
  }

  #getLoader(uiClass: ViewClass<Kind>): UIApe<Kind> {
    const { atlas, isFirst, single = true } = this.#settings;
    const shared = single ? ManagerBase.#loaders.get(uiClass) : undefined;
    this.uiLoader ??= (shared as UIApe<Kind> | undefined) ?? new UIApe(uiClass, atlas, isFirst);
    if (single) ManagerBase.#loaders.set(uiClass, this.uiLoader);
    return this.uiLoader;
  }

  /** What is done for the first time takes long, so the view is built, prepared and shown in a frame each. */
  #viewLoaded(): void {
    const start = stopwatch();
    if (!this._uiInited) this.#prepare();
    clock.frameOnce(1, this.#chores, ManagerBase.#openPrepared, this);
    if (stopwatch() - start < LONG) makeAhead(this.view);
  }

  #forgetWish(): void {
    this.#wish = undefined;
    this.uiLoader?.off('loaded', this);
    this.#caller.letUp();
  }

  static #openPrepared(manager: ManagerBase): void {
    // who opens it from within its own set-up has to wait for the end of that
    if (manager.#preparing || !manager._uiInited) return;
    const wish = manager.#wish;
    manager.#forgetWish();
    if (wish) manager.#show(wish);
  }

  #prepare(): void {
    this.#preparing = true;
    try {
      this.#initView();
    } finally {
      this.#preparing = false;
    }
  }

  #initView(): void {
    const { view, uiClass } = this;
    this._uiInited = true;
    this.registerListeningEvent();
    const expectant = ManagerBase.#expectant.get(uiClass!) ?? [];
    ManagerBase.#expectant.delete(uiClass!);
    for (const manager of expectant) manager.handleViewLoaded(view);
    const { btnClose } = view as { btnClose?: Sprite };
    btnClose?.on('tap', this, this.closeMe);
    if (btnClose) btnClose.leadsOut = true;
    this.initPanel();
    this.initListeners();
    ManagerBase.#applyHiding(this);
    if (view.displayed) this.initRes();
    else view.once('display', this, this.initRes);
  }

  #show({ fromTab, tapped }: { fromTab?: TabNav; tapped: readonly Sprite[] }): void {
    const { view } = this;
    const stage = UIStage.getInstance();
    if (!this.isOpen) {
      noteOpeners(view, tapped);
      ManagerBase.#openedUIs.set(view.name, view);
      // a small window may be about something else than the last time
      if (this.#settings.free) showFromTop(view);
      this.preOpen();
      this.#place();
      stage.openByMe(view, this);
      this.#upkeep.begin();
      TabNav.checkTabIndex(this, fromTab);
    } else if (!fromTab) {
      const front = frameOf(this);
      stage.openByMe(front.uiLoader!.view!, front);
    }
    clock.cancel(this.#chores, ManagerBase.#drawIfOpen);
    this.#draw();
    askOnOpening(() => {
      this.afterOpen();
      this.askServer();
    });
    this.errand = undefined;
    const slave = this.#waitingSlave;
    this.#waitingSlave = undefined;
    slave?.openMe();
    const sought = this.#sought;
    this.#sought = undefined;
    if (sought?.isHeld) this.turnToUse(sought.itemId);
    else if (sought) this.turnToSource(sought.itemId);
    if (this.#slaves.size) clock.later(this.#chores, ManagerBase.#showLastPage, this);
  }

  #place(): void {
    const { layer, dock, friends, fixUI, noShield, strict4Close } = this.#settings;
    const stage = UIStage.getInstance();
    const uiStage = layer ? KYRRender[layer] : (dock?.() ?? TabNav.boxOf(this));
    stage.setStagePosConfig(this.view, { uiStage, fixUI, noShield, strict4Close });
    for (const friend of friends?.() ?? []) stage.setFriend(this, friend);
  }

  #draw(): void {
    this.draw();
    this.#places.drawn();
  }

  static #drawIfOpen(manager: ManagerBase): void {
    if (manager.isOpen) manager.#draw();
  }

  static #returnTo(manager: ManagerBase, places: ReturnType<typeof placesIn>, settings: (() => void)[]): void {
    if (!manager.isOpen) return;
    manager.#places.stayAt(places);
    manager.#draw();
    for (const set of settings) set();
  }

  /** A frame that was opened without a page comes back with the one that was closed with it. */
  static #showLastPage(manager: ManagerBase): void {
    const hasPage = [...manager.#slaves].some((slave) => slave.isOpen || slave.#wish);
    if (manager.isOpen && !hasPage) TabNav.openSelected(manager);
  }

  static #applyHiding(manager: ManagerBase): void {
    const view = manager.uiLoader?.view;
    if (view) view.visible = manager.#hiders.size === 0;
  }
}
