import { type Control, type Sprite, Tab } from '#engine';
import type { PanelManager } from '#game/kyr/render/PanelManager';

/** A tab's position, or its tag: a number, or a text such as "sign". */
type TabKey = number | string;

/** A tab and the panel that it shows. */
interface TabBinding {
  coIndex: TabKey;
  coFunMan: PanelManager;
  /** The field of the host view that holds the box for the panel. */
  coBoxVar: string;
  /** Asked before the tab is selected. */
  checkOpenFun?: () => boolean;
  /** The manager of the frame; without one the panel's own view holds tab and box. */
  masterMan?: PanelManager;
}

/**
 * The tabs of a frame whose pages are features of their own. Each page says in its `initManager` where it belongs, and from
 * then on a tab opens its page, and a page that somebody opens selects its tab:
 *
 *     this.setMasterManager(master);
 *     TabNav.addCoInfo('tabMain', 2, this, 'boxContain', () => this.mayOpen(), master);
 */
export class TabNav extends Tab {
  /** By the tab control's name. */
  private static readonly _coInfoDic = new Map<string, Map<TabKey, TabBinding>>();

  /** The bindings name tabs by their tag, so tabs may hide or change places. */
  checkWithTag = false;
  /** It is a plain tab group for now. */
  useSuperSelect = false;

  constructor() {
    super();
    this.once('display', this, this.bindWays);
  }

  static addCoInfo(
    tabName: string,
    coIndex: TabKey,
    coFunMan: PanelManager,
    coBoxVar: string,
    checkOpenFun?: () => boolean,
    masterMan?: PanelManager,
  ): void {
    const bindings = TabNav._coInfoDic.get(tabName) ?? new Map();
    TabNav._coInfoDic.set(tabName, bindings.set(coIndex, { coIndex, coFunMan, coBoxVar, checkOpenFun, masterMan }));
  }

  /** Selects the tabs of a panel that was just opened, except in the group that opened it. Of several, a selected one stays. */
  static checkTabIndex(manager: PanelManager, except?: object): void {
    for (const [tabName, binding] of bindingsOf(TabNav._coInfoDic, manager)) {
      const tab = fieldOf(binding, tabName);
      if (!(tab instanceof TabNav) || tab === except) continue;
      if (tab.getCoInfoByIndex(tab.selectedIndex)?.coFunMan !== manager) tab.selectByTag(binding.coIndex);
    }
  }

  /** Opens the pages of a frame whose tabs are selected. */
  static openSelected(frame: PanelManager): void {
    for (const [tabName, bindings] of TabNav._coInfoDic) {
      const binding = [...bindings.values()].find(({ masterMan }) => masterMan === frame);
      const tab = binding && fieldOf(binding, tabName);
      const selected = tab instanceof TabNav && tab.getCoInfoByIndex(tab.selectedIndex);
      if (selected) tab.openPage(selected);
    }
  }

  /** Where a frame shows a panel, if one does. */
  static boxOf(manager: PanelManager): Sprite | undefined {
    for (const [, binding] of bindingsOf(TabNav._coInfoDic, manager)) {
      if (binding.masterMan) return fieldOf(binding, binding.coBoxVar);
    }
    return undefined;
  }

  override get selectedIndex(): number {
    return super.selectedIndex;
  }
  override set selectedIndex(index: number) {
    if (index === super.selectedIndex) return;
    const bindings = this.useSuperSelect ? undefined : TabNav._coInfoDic.get(this.name);
    const chosen = this.getCoInfoByIndex(index);
    if (bindings && chosen?.checkOpenFun?.() === false) return;
    super.selectedIndex = index;
    if (!bindings) return;
    for (const binding of bindings.values()) if (binding !== chosen) this.closePage(binding, chosen);
    if (chosen) this.openPage(chosen);
  }

  selectByTag(tag: TabKey): void {
    this.selectedIndex = this.getCoInfoIndex(tag);
  }

  /** The position of the tab that a binding names, or -1. */
  getCoInfoIndex(key: TabKey): number {
    if (this.checkWithTag) return this.items.findIndex(({ tag }) => tag === key);
    return typeof key === 'number' ? key : -1;
  }

  getCoInfoByIndex(position: number): TabBinding | undefined {
    const key = this.checkWithTag ? this.items[position]?.tag : position;
    return TabNav._coInfoDic.get(this.name)?.get(key as TabKey);
  }

  /** Puts a tab before the others, or at a position. */
  unshiftItem(item: Sprite, at = -1): void {
    this.addItem(item, Math.max(0, at));
  }

  /** Places the tabs again. */
  refreshLabel(): void {
    this.changeLabels();
  }

  protected override setSelect(index: number, selected: boolean): void {
    super.setSelect(index, selected);
    const mark = this.items[index]?.getChild('selectBox');
    if (mark) mark.visible = selected;
  }

  private bindWays(): void {
    this.items.forEach((item, i) => {
      this.getCoInfoByIndex(i)?.coFunMan.bindWay?.(item as Control);
    });
  }

  private closePage(binding: TabBinding, chosen?: TabBinding): void {
    const { coFunMan, coBoxVar } = binding;
    const box = fieldOf(binding, coBoxVar);
    if (box) box.visible = false;
    if (coFunMan.master && coFunMan !== chosen?.coFunMan) coFunMan.closeMe(this);
  }

  /** Pages may share a box, so this comes after the others have left. */
  private openPage(binding: TabBinding): void {
    const box = fieldOf(binding, binding.coBoxVar);
    if (box) box.visible = true;
    if (!binding.coFunMan.isOpen) binding.coFunMan.openMe(this);
  }
}

function* bindingsOf(
  all: ReadonlyMap<string, ReadonlyMap<TabKey, TabBinding>>,
  manager: PanelManager,
): Generator<[string, TabBinding]> {
  for (const [tabName, bindings] of all) {
    for (const binding of bindings.values()) if (binding.coFunMan === manager) yield [tabName, binding];
  }
}

/** A control of the view that holds tab and box. */
function fieldOf({ masterMan, coFunMan }: TabBinding, name: string): Sprite | undefined {
  const view = (masterMan ?? coFunMan).uiLoader?.view as (Control & Record<string, unknown>) | undefined;
  return view?.[name] as Sprite | undefined;
}
