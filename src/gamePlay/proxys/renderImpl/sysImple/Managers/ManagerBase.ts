import { clock, type Touch, type View } from '#engine';
import type { AnswerId, RequestBody, RequestId } from '#game/kyr/netconnection/command';
import { RpcDecoderFac } from '#game/kyr/netconnection/RpcDecoderFac';
import { RpcEncoderFac } from '#game/kyr/netconnection/RpcEncoderFac';
import type { Customizer, MessagePath } from '#game/kyr/netconnection/RpcRegistry';
import type { INoticeFollower } from '#game/kyr/render/ILeaderProxy';
import type { Hideable, PanelManager } from '#game/kyr/render/PanelManager';
import { TabNav } from '#game/kyr/render/sysTools/comp/TabNav';
import { UIStage } from '#game/kyr/render/UIStage';
import { TplBase } from '#game/resource/pattern/TplBase';
import { TplParser } from '#game/resource/pattern/TplParser';
import type { TotemNotice } from '#vesk/framework/TotemNotice';
import { RenderProxy } from '../RenderProxy.ts';
import { SysRef } from '../SysRef.ts';
import { UIApe, type ViewClass } from '../UIApe.ts';

/**
 * A feature: what it hears, what it shows, what it sends. It lives as long as the page, and has at most one view, which is
 * loaded when it is first opened and kept from then on.
 *
 *     export class LongmaiSeason extends ManagerBase<longmai11UI> {
 *       constructor() {
 *         super(longmai11UI, 'longmai11', 'longmai.json');
 *       }
 *       override getNoticeList() { return ['31.60']; }
 *       override initManager() { this.registerRpcDecoder('31.60', 'netData.stSeason'); }
 *       override initPanel() { this.view.btnClose.on('tap', this, this.closeMe); }
 *       override exeNotice({ body }: TotemNotice) { … }
 *     }
 *
 * Nobody calls `new`: `LongmaiSeason.getMe()` gives the one that there is.
 */
export abstract class ManagerBase<Kind extends View = View> implements INoticeFollower, PanelManager, Hideable {
  private static readonly managers = new Map<unknown, ManagerBase>();
  private static readonly loaders = new Map<ViewClass, UIApe>();
  /** Who wants to know when a view is there for the first time. */
  private static readonly expectant = new Map<ViewClass, ManagerBase[]>();
  private static readonly openedUIs = new Map<string, View>();

  readonly uiClass?: ViewClass<Kind>;
  uiLoader?: UIApe<Kind>;
  /** Its panel has been opened at least once. */
  protected _uiInited = false;

  private readonly uiCfg: string;
  private readonly atlas: string;
  private readonly single: boolean;
  private _master?: ManagerBase;
  private readonly slaves = new Set<ManagerBase>();
  /** The tab page that opens as soon as its frame has. */
  private waitingSlave?: ManagerBase;
  /** How it opens once its view is there, if it still shall. */
  private wish?: { fromTab?: TabNav };
  private preparing = false;
  private readonly hiders = new Set<object>();

  /**
   * `uiCfg` names the panel in logs; `atlas` is the file with its own pictures, if it has any. A `single` view is shared by
   * all managers that name the same class.
   */
  constructor(uiClass?: ViewClass<Kind>, uiCfg = '', atlas = '', single = true) {
    this.uiClass = uiClass;
    this.uiCfg = uiCfg;
    this.atlas = atlas;
    this.single = single;
  }

  /** The one manager of this class. */
  static getMe<Manager extends ManagerBase>(this: new () => Manager): Manager {
    let me = ManagerBase.managers.get(this) as Manager | undefined;
    if (!me) {
      me = new this();
      ManagerBase.managers.set(this, me);
      me.setUp();
    }
    return me;
  }

  static getUILoader(viewClass: ViewClass): UIApe | undefined {
    return ManagerBase.loaders.get(viewClass);
  }

  /** An open view by its name. */
  static getOpenedUI(name: string): View | undefined {
    return ManagerBase.openedUIs.get(name);
  }

  /** Enters it with everybody whom it wants to hear, when all of its fields are there. */
  setUp(): this {
    for (const name of this.getNoticeList()) this.registerNotice(name, false);
    for (const name of this.getCallList()) this.registerNotice(name, true);
    this.initManager();
    const { uiClass, single } = this;
    if (uiClass && single && !ManagerBase.getUILoader(uiClass)?.view) {
      ManagerBase.expectant.set(uiClass, [...(ManagerBase.expectant.get(uiClass) ?? []), this]);
    }
    return this;
  }

  // ---- what features fill in, in the order in which it is called ----

  /** Server commands and other notices that it hears. */
  getNoticeList(): string[] {
    return [];
  }

  /** Calls of the client itself that it hears: see `UINotice`. */
  getCallList(): string[] {
    return [];
  }

  /** Registers messages, tables, tabs, red dots, its master. */
  initManager(): void {}

  /** Its view was built, whoever opened it. */
  handleViewLoaded(_view: Kind): void {}

  /** `false` refuses to open. */
  beforeOpen(): boolean {
    return true;
  }

  /** Whether it opens even during a battle that may not be left. */
  get isGuideUI(): boolean {
    return false;
  }

  registerListeningEvent(): void {}

  /** The view is there: says how it stands on the stage, and listens to its controls. */
  initPanel(): void {}

  initListeners(): void {
    this.view.on('tap', this, this.tapped);
  }

  /** The view is on the stage for the first time. */
  initRes(): void {}

  /** Is about to be shown. */
  preOpen(): void {}

  /** Somebody opened it, also if it was open. */
  afterOpen(): void {}

  afterClose(): void {}

  /** Something in the view was tapped. */
  mouse_click(_touch: Touch): void {}

  exeNotice(_notice: TotemNotice): void {}

  // ---- opening and closing ----

  /** Its view, from `initPanel` on. */
  get view(): Kind {
    return this.uiLoader!.view!;
  }

  get isOpen(): boolean {
    const view = this.uiLoader?.view;
    return view !== undefined && UIStage.getInstance().isOpen(view, this);
  }

  get master(): ManagerBase | undefined {
    return this._master;
  }

  /**
   * Opens its panel, as soon as that is loaded, and its frame first. Gives false when it may not. Tabs name themselves; any
   * other argument is ignored, so it may answer a tap.
   */
  openMe(from?: object): boolean {
    const fromTab = from instanceof TabNav ? from : undefined;
    if (!this.uiClass || !this.beforeOpen()) return false;
    if (!this.isGuideUI && UIStage.getInstance().checkForceCombat()) return false;
    const { master } = this;
    if (master && !master.isOpen && !this.isOpen) {
      // a tab that is selected while its frame is closed doesn't open it, nor does it replace what somebody has asked for
      if (!fromTab || !master.waitingSlave) master.waitingSlave = this;
      if (!fromTab) master.openMe();
      return true;
    }
    const loader = this.getLoader(this.uiClass);
    this.wish = { fromTab };
    if (loader.view) this.viewLoaded();
    else {
      loader.once('loaded', this, this.viewLoaded);
      loader.load();
    }
    return true;
  }

  /** Closes its panel and the pages in it; and the frame that it is a page of, unless `true` or a tab asks for it. */
  closeMe(keep?: unknown): void {
    const { isOpen, master } = this;
    const waits = master?.waitingSlave === this && !(keep instanceof TabNav);
    if (!isOpen && !this.wish && !waits) return;
    this.wish = undefined;
    this.waitingSlave = undefined;
    if (waits) master.waitingSlave = undefined;
    if (isOpen) {
      const { view } = this;
      if (ManagerBase.openedUIs.get(view.name) === view) ManagerBase.openedUIs.delete(view.name);
      UIStage.getInstance().closeByMe(view);
    }
    if (keep !== true && !(keep instanceof TabNav)) master?.closeMe();
    for (const slave of this.slaves) slave.closeMe();
    if (isOpen) this.afterClose();
  }

  openOrClose(): void {
    if (this.isOpen) this.closeMe();
    else this.openMe();
  }

  /** Hides its view for as long as anybody wants that. */
  hideByCmder(commander: object, hide: boolean): void {
    if (hide) this.hiders.add(commander);
    else this.hiders.delete(commander);
    clock.later(this, this.applyHiding);
  }

  /** Makes this a tab page of another one's panel. */
  setMasterManager(master: ManagerBase): void {
    this._master = master;
    master.slaves.add(this);
  }

  /** Its panel has changed its size. */
  refreshCloseTip(): void {
    UIStage.getInstance().refreshCloseTipPos();
  }

  // ---- hearing and sending ----

  /** Hears a notice or a call from now on. */
  registerNotice(name: string, isCall: boolean): void {
    RenderProxy.getInstance().registerNotice(name, this, isCall);
  }

  unregisterNotice(name: string, isCall: boolean): void {
    RenderProxy.getInstance().unregisterNotice(name, this, isCall);
  }

  sendNotice(name: string, body?: unknown): void {
    SysRef.sendNotice(name, body);
  }

  sendRpcNotice<Cmd extends RequestId>(cmd: Cmd, body?: RequestBody<Cmd>): void {
    SysRef.sendRpcNotice(cmd, body);
  }

  registerRpcEncoder(cmd: RequestId, path: MessagePath, customizer?: Customizer): void {
    RpcEncoderFac.getIns().registerEncoder(cmd, path, customizer);
  }

  registerRpcDecoder(cmd: AnswerId, path: MessagePath, customizer?: Customizer): void {
    RpcDecoderFac.getIns().registerDecoder(cmd, path, customizer);
  }

  registerTplParser(...binding: Parameters<typeof TplBase.registerTpl>): void {
    TplBase.registerTpl(...binding);
  }

  /** A global parameter as a number, and as a text. */
  getGpV(id: number): number {
    return TplParser.getIns().getGpV(id);
  }
  getGpS(id: number): string {
    return TplParser.getIns().getGpS(id);
  }

  // ---- the view ----

  private getLoader(uiClass: ViewClass<Kind>): UIApe<Kind> {
    const shared = this.single ? ManagerBase.loaders.get(uiClass) : undefined;
    this.uiLoader ??= (shared as UIApe<Kind> | undefined) ?? new UIApe(uiClass, this.uiCfg, this.atlas);
    if (this.single) ManagerBase.loaders.set(uiClass, this.uiLoader);
    return this.uiLoader;
  }

  private viewLoaded(): void {
    // who opens it from within its own set-up has to wait for the end of that
    if (this.preparing) return;
    if (!this._uiInited) this.prepare();
    const { wish } = this;
    this.wish = undefined;
    if (wish) this.show(wish.fromTab);
  }

  private prepare(): void {
    this.preparing = true;
    try {
      this.initView();
    } finally {
      this.preparing = false;
    }
  }

  private initView(): void {
    const { view, uiClass } = this;
    this._uiInited = true;
    this.registerListeningEvent();
    const expectant = ManagerBase.expectant.get(uiClass!) ?? [];
    ManagerBase.expectant.delete(uiClass!);
    for (const manager of expectant) manager.handleViewLoaded(view);
    this.initPanel();
    this.initListeners();
    this.applyHiding();
    if (view.displayed) this.initRes();
    else view.once('display', this, this.initRes);
  }

  private show(fromTab?: TabNav): void {
    const { view, master } = this;
    const stage = UIStage.getInstance();
    if (!this.isOpen) {
      ManagerBase.openedUIs.set(view.name, view);
      this.preOpen();
      stage.setStagePosConfig(view, { uiStage: TabNav.boxOf(this) });
      stage.openByMe(view, this);
      TabNav.checkTabIndex(this, fromTab);
    } else if (!fromTab) {
      const front = master ?? this;
      stage.openByMe(front.view, front);
    }
    this.afterOpen();
    const slave = this.waitingSlave;
    this.waitingSlave = undefined;
    slave?.openMe();
    if (this.slaves.size) clock.later(this, this.showLastPage);
  }

  /** A frame that was opened without a page comes back with the one that was closed with it. */
  private showLastPage(): void {
    const hasPage = [...this.slaves].some((slave) => slave.isOpen || slave.wish);
    if (this.isOpen && !hasPage) TabNav.openSelected(this);
  }

  private applyHiding(): void {
    const view = this.uiLoader?.view;
    if (view) view.visible = this.hiders.size === 0;
  }

  /** A shared view tells only the manager that it is open for. */
  private tapped(touch: Touch): void {
    if (this.isOpen) this.mouse_click(touch);
  }
}
