/*
 * Plans every merge that the bag allows for the position of the chosen tab, and carries out those
 * of one level. `draw` makes `plan` and derives `levels` from it, `choose` narrows the plan to
 * `chosen`, and both the cost and the request are taken from `chosen`. The bag's changes run
 * through the whole chain again, so the three fields fit each other after each redraw.
 */
import type { Touch } from '#engine';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { UITools } from '#game/kyr/render/sysTools/UITools';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { baoshi4UI } from '#ui/baoshi4UI';
import { SysRef } from '../../SysRef.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { mayAsk } from '../Others/onAgreed.ts';
import { tellTooFew } from '../shop/money.ts';
import { GemCmd } from './GemCmd.ts';
import { lackOf } from './gemChecks.ts';
import { type Bill, type Merge, mergeBill, planMerges } from './growthRules.ts';
import { onCellTap } from './runtime/onCellTap.ts';
import { fitsPosition, gemRow } from './socketRules.ts';

const LEVEL_TEXT = 1111;
/** The backdrop of the levels is so much higher than their rows. */
const LEVELS_MARGIN = 25;

/** Merges the bag's gems of one position into a level of the player's choice. */
export class GemAllUpPanel extends ManagerBase<baoshi4UI> {
  private plan: readonly Merge[] = [];
  private levels: readonly number[] = [];
  private chosen: readonly Merge[] = [];

  constructor() {
    super(baoshi4UI, { free: true, funcId: FunID.GEM_COM });
  }

  override initManager(): void {
    this.listen('gemsChanged', this.redraw);
    // Money changes no plan, so the cost alone is drawn again, and only while the panel is open.
    this.listen(ItemCmd.UPDATE_WEALTH, () => this.isOpen && this.drawCost());
  }

  override initPanel(): void {
    const { view } = this;
    view.tabGemUp.on('change', this, () => {
      // Otherwise `draw` would carry the level chosen for the former position over to the new one.
      this.chosen = [];
      this.redraw();
    });
    view.btnCancel.on('tap', this, this.closeMe);
    view.btnSure.on('tap', this, this.merge);
    onCellTap(view.listLev, (row) => this.choose(this.levels[row]));
    UITools.bindListScrollTip(view.listGem, view.imgArrow);
  }

  override preOpen(): void {
    this.chosen = [];
    this.view.tabGemUp.selectedIndex = 0;
  }

  override turnToSource(gemId: number): void {
    const gem = gemRow(gemId);
    const { tabGemUp } = this.view;
    // The tabs stand in the order of the positions, so the index of a tab is the position. For an
    // unknown gem, or one that fits nowhere, the tab stays as it is.
    const tab = gem ? tabGemUp.items.findIndex((_, position) => fitsPosition(gem, position)) : -1;
    if (tab >= 0) tabGemUp.selectedIndex = tab;
  }

  override draw(): void {
    const { view } = this;
    const bag = SysRef.gemManager;
    const position = view.tabGemUp.selectedIndex;
    view.listGem.array = bag
      .getGemBag()
      .filter(({ tpl }) => tpl.canCom && fitsPosition(tpl, position))
      .sort((a, b) => b.tpl.lev - a.tpl.lev || b.tpl.id - a.tpl.id)
      .map(({ data }) => data);
    view.boxEmpty.visible = view.listGem.array.length === 0;
    this.plan = planMerges(position, bag.getGemCount);
    // Each level once, in rising order: merges of levels 3, 2 and 3 give [2, 3]. The list shows
    // them by the same index, and `draw` falls back to the last one, the highest, when the earlier
    // choice is gone.
    this.levels = [...new Set(this.plan.map(({ tpl }) => tpl.lev))].sort((a, b) => a - b);
    view.listLev.array = this.levels.map((level) => ({ lev: StrTools.toStr(LEVEL_TEXT, [level]) }));
    view.btnArrow.disabled = !this.levels.length;
    view.imgLev.height = view.listLev.height + LEVELS_MARGIN;
    // he may have chosen it while the merge before was on its way
    this.choose(this.levels.find((level) => level === this.chosen[0]?.tpl.lev) ?? this.levels.at(-1));
  }

  /**
   * Without a level no merge matches, so `chosen` is empty, there is no bill and the button is
   * disabled.
   */
  private choose(level?: number): void {
    const { view } = this;
    this.chosen = this.plan.filter(({ tpl }) => tpl.lev === level);
    this.showsLevels = false;
    view.labLev.text = level ? StrTools.toStr(LEVEL_TEXT, [level]) : '未选中';
    view.listUpGem.array = this.chosen.map(({ tpl, count }) => ({ dwBaseId: tpl.id, dwCount: count }));
    this.drawCost();
  }

  private get bill(): Bill | undefined {
    return this.chosen.length ? mergeBill(this.chosen, SysRef.gemManager.getGemCount) : undefined;
  }

  private drawCost(): void {
    const { boxCost, btnSure } = this.view;
    const { bill } = this;
    boxCost.visible = bill !== undefined;
    if (bill) boxCost.setItem(bill.coin, true);
    btnSure.disabled = !bill;
    // Too little money only grays the button. It is not disabled, so that a tap still reaches
    // `merge`, which tells what is lacking.
    btnSure.gray = bill !== undefined && lackOf(bill) > 0;
  }

  private merge(): void {
    // There is a bill here, because `drawCost` disables the button without one.
    const lack = lackOf(this.bill!);
    if (lack) tellTooFew(lack);
    // another level costs other gems once these are gone
    else if (mayAsk())
      this.request(GemCmd.REQ_ALL_UP, { stoneIDs: this.chosen.map(({ tpl }) => tpl.id) }, GemCmd.RESULT);
  }

  private set showsLevels(shown: boolean) {
    this.view.imgLev.visible = this.view.btnArrow.selected = shown;
  }

  override mouse_click({ target }: Touch): void {
    // A tap on the arrow opens the list or folds it again, and a tap elsewhere folds it. With no
    // levels it stays shut.
    this.showsLevels = target === this.view.btnArrow && !this.view.imgLev.visible && this.levels.length > 0;
  }
}
