/*
 * Holds a window whose tabs are pages added by other managers. Pages have to be added before it
 * opens, since a tag that wasn't added gets no tab. `initPanel` pairs the table's rows with the
 * layout's buttons in sorted order, and `preOpen` rebuilds the row of tabs from those offered at
 * that moment. `afterOpen` then selects one, and `afterClose` clears the selection.
 */
import { pointer, report, type Sprite } from '#engine';
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { TabNav } from '#game/kyr/render/sysTools/comp/TabNav';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { fuliUI } from '#ui/fuliUI';
import { SysRef } from '../../SysRef.ts';
import { BtnPosTpl } from '../funEntrance/BtnPosTpl.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RDType } from '../redDot/RDType.ts';
import { WelfareControllerTpl } from './WelfareControllerTpl.ts';

export const WELFARE_BUTTON = 3;
const Text = { FROM_LEVEL: 1145, OPENS: 44 };

/** The tabs by their tags, each with its dot. */
const DOTS = {
  sign: ['imgTipSign', RDType.SIGN_IN],
  monCard: ['imgTipMonCard', RDType.TAB_WELFARE_MONCARD],
  leap: ['imgTipLeap', RDType.WEAL_LEAP],
  qckh: ['imgTipQckh', RDType.QIANCHOU],
  afkshop: ['imgAfkShopTip', RDType.TAB_WELFARE_AFKSHOP],
  zslc: ['imgzslcTip', RDType.LIFELONG_RECHARGE],
  mrlc: ['imgmrlcTip', RDType.dailyrecharge],
} as const;
type Tag = keyof typeof DOTS;

/** The tabs that are there only while their events are open. */
const EVENTS: Partial<Record<Tag, number>> = { afkshop: 309, mrlc: 310 };

/** The window of what is given for coming and for paying. It holds only the tabs; a table says which, and in what order. */
export class WelfareManager extends ManagerBase<fuliUI> {
  private readonly pages = new Set<string>();
  private tabs: { row: WelfareControllerTpl; button: Sprite }[] = [];
  declare protected errand?: Tag;

  constructor() {
    super(fuliUI);
  }

  override initManager(): void {
    this.listen([UINotice.PLAYER_LEVEL_CHANGE, UINotice.MASTER_BASE_ATTRI_CHANGE], () =>
      SysRef.actEntranceManager.setBtnState(WELFARE_BUTTON, MyLogicData.getLevel() >= this.level, this),
    );
    for (const [, type] of Object.values(DOTS)) RDBinder.lightAlso(type, RDType.WELFARE);
  }

  /** Makes a manager one of its pages, from that one's `initManager`. The dot of its tab lights the city's button too. */
  addPage(tag: Tag, page: ManagerBase): void {
    this.pages.add(tag);
    page.setMasterManager(this);
    // `mayOpen` is wrapped in a function, so the page isn't asked yet while it is being added.
    TabNav.addCoInfo('tabWelfare', tag, page, 'boxContent', () => page.mayOpen(), this);
  }

  openTag(tag: Tag): void {
    this.comeFor(tag);
  }

  /** From which it opens. */
  private get level(): number {
    // Without a row for the button this is 0, which lets everybody in.
    return BtnPosTpl.get(WELFARE_BUTTON)?.level ?? 0;
  }

  override beforeOpen(): boolean {
    if (MyLogicData.getLevel() >= this.level) return true;
    SendMsgTools.message(`${StrTools.toStr(Text.FROM_LEVEL)}${this.level}${StrTools.toStr(Text.OPENS)}`);
    return false;
  }

  override initPanel(): void {
    const { view } = this;
    const rows = WelfareControllerTpl.get(WELFARE_BUTTON) ?? [];
    // Sorted as a copy, so the table's own array keeps its order.
    for (const row of rows.toSorted((a, b) => a.sort - b.sort)) {
      // The button carries its row's tag, which stays the same while its index shifts with the
      // tabs offered. A row whose button isn't in the layout is reported and left out; the others
      // still get their tabs.
      const button = view.getChild(row.name);
      if (button) this.tabs.push({ row, button: Object.assign(button, { tag: row.tag }) });
      else report(new Error(`无法找到该控件${row.name}请重新对照表格和UI`), 'the tabs of the welfare');
    }
    for (const [image, type] of Object.values(DOTS)) RDBinder.bindRD(view[image], type);
    view.tabWelfare.checkWithTag = true;
    view.tabWelfare.on('change', this, this.scrollToTab);
  }

  override preOpen(): void {
    const { tabWelfare } = this.view;
    // Goes over a copy, because the tabs are taken out of the list during the loop.
    for (const item of [...tabWelfare.items]) tabWelfare.removeChild(item);
    for (const { row, button } of this.tabs) if (this.isOffered(row)) tabWelfare.addItem(button);
  }

  /**
   * The order of the checks matters. An audit build shows nothing but `sign`, and a closed event
   * hides its tab whatever its row says. A row with a `funid` is settled by that function alone.
   * Otherwise all three limits must be met: with level 20 and day 3 asked for, a player of level
   * 25 on day 2 doesn't see the tab.
   */
  private isOffered({ tag, funid, level, openDay, vip }: WelfareControllerTpl): boolean {
    const event = EVENTS[tag as Tag];
    if (!this.pages.has(tag)) return false;
    if (LaunchConfig.isAudit) return tag === 'sign';
    if (event && !SysRef.activityManager.isActOpen(event)) return false;
    if (funid) return SysRef.funcopenManager.sysAvailable(funid);
    if (tag === 'qckh' && SysRef.qianChouManager.isallget) return false;
    return MyLogicData.getLevel() >= level && MyLogicData.data!.openSrvDay >= openDay && MyLogicData.VipLev >= vip;
  }

  override afterOpen(): void {
    const { tabWelfare } = this.view;
    const wanted = this.errand ? tabWelfare.getCoInfoIndex(this.errand) : -1;
    // An errand replaces the present selection. Without one `wanted` is -1, so a selected tab
    // stays, and index 0 is taken only when none is selected.
    if (wanted >= 0 || tabWelfare.selectedIndex < 0) tabWelfare.selectedIndex = Math.max(0, wanted);
  }

  override afterClose(): void {
    // Leaves no selection behind, so the next opening without an errand starts at the first tab.
    this.view.tabWelfare.selectedIndex = -1;
  }

  /** The tab before the selected one stays in sight. One that was tapped stays beneath the finger, which may tap it twice. */
  private scrollToTab(index: number): void {
    const { tabWelfare, pTab } = this.view;
    const tab = tabWelfare.items[index];
    const { horizontal } = pTab;
    // A tapped tab is scrolled only as far as it takes to show it whole. In a panel 400 wide, a
    // tab at 450 with a width of 120 ends at 170: a scroll of 100 becomes 170, and one of 300
    // stays.
    if (tab && tab === pointer.tapped) {
      const end = tab.x + tab.width - pTab.width;
      // The first tab has none before it, so the panel goes back to 0.
      horizontal.value = Math.min(tab.x, Math.max(end, horizontal.value));
    } else horizontal.value = tabWelfare.items[index - 1]?.x ?? 0;
  }
}
