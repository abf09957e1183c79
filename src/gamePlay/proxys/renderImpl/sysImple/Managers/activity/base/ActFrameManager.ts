import type { Label, List, Sprite, View } from '#engine';
import type { IconApe } from '#game/kyr/render/sysTools/comp/IconApe';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { jingcaihuodongzhuUI } from '#ui/jingcaihuodongzhuUI';
import { SysRef } from '../../../SysRef.ts';
import type { ViewClass } from '../../../UIApe.ts';
import { BtnPosTpl } from '../../funEntrance/BtnPosTpl.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { RDBinder } from '../../redDot/RDBinder.ts';
import { EventSoundRes } from '../../sound/EventSoundRes.ts';
import type { ActivityImpl } from './ActivityImpl.ts';
import { type ActTab, tabsOf } from './actTabs.ts';

/** The controls that the base fills, where a view has them. */
interface Known {
  listTab?: List;
  boxContent?: Sprite;
  labTitle?: Label;
  imgBg?: IconApe;
  imgArrowL?: Sprite;
  imgArrowR?: Sprite;
  imgTipPrev?: Sprite;
  imgTipNext?: Sprite;
}

const TABS_IN_SIGHT = 4;

/**
 * A window with a tab for each of its events that is open. A frame makes its modules, and names its button and its dot:
 *
 *     export class WonderfulActManager extends ActFrameManager {
 *       override initManager() { new LoginPanel(334, this).setUp(); }
 *       override get buttonID() { return 13; }
 *       override get rdType() { return RDType.WONDERFUL; }
 *     }
 */
export abstract class ActFrameManager<Kind extends View = View> extends ManagerBase<Kind> {
  /** The module whose page is shown. */
  openManager?: ActivityImpl;

  readonly #modules = new Map<number, ActivityImpl>();
  readonly #tips = new Map<number, boolean>();
  #tabs: readonly ActTab<ActivityImpl>[] = [];
  /** The event. */
  declare protected errand?: number;

  constructor(uiClass = jingcaihuodongzhuUI as ViewClass as ViewClass<Kind>) {
    super(uiClass, { atlas: 'zhujieperson.json', free: true, single: false, forToday: true });
  }

  /** Its dot; 0 for none. */
  get rdType(): number {
    return 0;
  }

  /** Its button in the city, whose row has its title and its background; 0 for none. */
  get buttonID(): number {
    return 0;
  }

  get actList(): List {
    return this.#known.listTab!;
  }

  /** `false` for a frame whose events open as windows of their own, and that has no "boxContent". */
  get holdsPages(): boolean {
    return true;
  }

  get boxContent(): Sprite | undefined {
    return this.holdsPages ? this.#known.boxContent : undefined;
  }

  get #known(): Known {
    return this.view as Known;
  }

  // ---- its modules ----

  register(id: number, module: ActivityImpl): void {
    if (!this.#modules.has(id)) this.#modules.set(id, module);
  }

  getTipStateByType(id: number): boolean {
    return this.#tips.get(id) ?? false;
  }

  refreshTips(id: number, tip: boolean): void {
    this.#tips.set(id, tip);
    this.redraw();
    RDBinder.sendTip(this, this.rdType, [...this.#tips.values()].includes(true));
  }

  // ---- opening and closing ----

  /** Opens on the tab of an event. */
  openByType(id: number): void {
    this.comeFor(id);
  }

  /** It goes with the event whose page was shown, which tells that it is over. */
  override wayBack(): () => void {
    const [shown, goBack] = [this.openManager, super.wayBack()];
    return () => shown?.open !== false && goBack();
  }

  override initListeners(): void {
    super.initListeners();
    this.actList.selectHandler = (index) => this.onTabSelect(index);
    this.actList.scrollBar.on('change', this, this.onScroll);
    // tabs show how much the player has for their events
    this.listen([ItemCmd.UPDATE_WEALTH, ItemCmd.UPDATE_BAG_ITEM], this.redraw);
    if (this.buttonID) this.initBtnTpl();
  }

  protected initBtnTpl(): void {
    const row = BtnPosTpl.get(this.buttonID);
    const { imgBg, labTitle } = this.#known;
    if (imgBg && row?.picRes) imgBg.resID = `${row.picRes}.jpg`;
    if (labTitle && row) labTitle.text = row.func;
  }

  override afterOpen(): void {
    this.renderTab();
  }

  override afterClose(): void {
    this.show(undefined);
  }

  // ---- the tabs ----

  /** Builds them anew, and shows the event that was asked for, the one that was shown, or the first. */
  renderTab(): void {
    const wanted = this.errand;
    this.#tabs = tabsOf([...this.#modules.values()].filter(({ open }) => open));
    this.actList.array = this.#tabs;
    const first = this.holdsPages ? this.#tabs[0]?.tpl : undefined;
    const module = wanted === undefined ? (this.openManager ?? first) : this.#modules.get(wanted);
    const index = this.#indexOf(module);
    if (index >= 0) {
      this.show(module!);
      // the one that is shown may have moved
      this.setListSelect(index);
      this.actList.scrollTo(index);
    } else if (wanted !== undefined) {
      SendMsgTools.message(module?.whyClosed || '活动未开启');
      this.closeMe();
    }
    this.onScroll();
  }

  #indexOf(module?: ActivityImpl): number {
    return module ? this.#tabs.findIndex(({ tpl, rTpl }) => tpl === module || rTpl === module) : -1;
  }

  /** Selects a tab; -1 none. */
  setListSelect(index: number): void {
    this.actList.selectedIndex = index;
  }

  /** A tap on a half has shown its event by now. */
  protected onTabSelect(index: number): void {
    if (index !== this.#indexOf(this.openManager)) this.show(this.#tabs[index]?.tpl);
    if (index >= 0) this.actList.reveal(index);
  }

  /** Shows one of its events in the place of the last. */
  show(module?: ActivityImpl): void {
    const before = this.openManager;
    if (module === before && module?.isOpen) return;
    this.openManager = undefined;
    before?.closeMe(true);
    this.openManager = module;
    this.setListSelect(this.#indexOf(module));
    if (module) SysRef.soundCtrl.playEffectSound(EventSoundRes.UI_BTN_CLICK);
    module?.openMe(this);
    this.redraw();
  }

  override draw(): void {
    this.actList.refresh();
    this.onScroll();
  }

  /** Arrows tell that there are more tabs, and dots on them that one of those has something. */
  protected onScroll(): void {
    const { scrollBar, startIndex } = this.actList;
    const hasTip = ({ tpl, rTpl }: ActTab<ActivityImpl>) =>
      [tpl, rTpl].some((module) => module && this.getTipStateByType(module.actType));
    const shown = {
      imgArrowL: scrollBar.value > 0,
      imgArrowR: scrollBar.value < scrollBar.max,
      imgTipPrev: this.#tabs.slice(0, startIndex).some(hasTip),
      imgTipNext: this.#tabs.slice(startIndex + TABS_IN_SIGHT).some(hasTip),
    };
    for (const [name, visible] of Object.entries(shown)) {
      const control = this.#known[name as keyof typeof shown];
      if (control) control.visible = visible;
    }
  }
}
