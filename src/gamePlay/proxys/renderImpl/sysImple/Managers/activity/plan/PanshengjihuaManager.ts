/*
 * Joins the plan's table rows with the server's states and draws from them the list of days, the
 * tabs with their dots and the tasks of the selected day and tab, next to a bar of chests. The
 * joined list is cached in `known`; `infoUpdate` drops it, and the next read of `tasks` builds it
 * anew. A change of day or tab goes through `turn`, which redraws from the same cache.
 */
import { Button, type Touch } from '#engine';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { panshengjihuaUI } from '#ui/panshengjihuaUI';
import { SysRef } from '../../../SysRef.ts';
import { FunID } from '../../funcOpen/FunID.ts';
import { type Goal, goalAt } from '../activityRules.ts';
import type { ActFrameManager } from '../base/ActFrameManager.ts';
import { ActivityImpl } from '../base/ActivityImpl.ts';
import type { ActivityDetailTpl } from '../tpl/ActivityDetailTpl.ts';
import type { PanshengRwdCell } from './PanshengRwdCell.ts';
import { claimedLast, filledLength, isDue, type PlanTask, planTasksOf } from './planRules.ts';

const DAY_TEXT = 1221;
/** Between the bubble over a chest and the edge of the page. */
const MARGIN = 32;

/** A plan: tasks that unlock day by day, and chests for having finished so many of them. */
export class PanshengjihuaManager extends ActivityImpl<panshengjihuaUI> {
  private known?: readonly PlanTask[];
  /** The day that is shown, from 1. */
  private day = 1;

  constructor(id: number = FunID.PAN_SHENG_JI_HUA, frame: ActFrameManager | undefined = SysRef.newSerAct) {
    super(panshengjihuaUI, id, frame);
  }

  // ---- what it knows ----

  override infoUpdate(): void {
    this.known = undefined;
  }

  private get tasks(): readonly PlanTask[] {
    this.known ??= planTasksOf(this.actType, this.info.cpinfos);
    return this.known;
  }

  /** The points. */
  get boxProg(): number {
    return Number(this.info.value);
  }

  protected override goalOf(chest: ActivityDetailTpl): Goal {
    return goalAt(chest, this.boxProg, this.isAwarded(chest.subID));
  }

  private get today(): number {
    // `nDay` counts from 0 and the table's days from 1: `nDay` 2 is day 3.
    return this.info.nDay + 1;
  }

  private get days(): number[] {
    return [...new Set(this.tasks.map(({ tpl }) => tpl.day))].sort((a, b) => a - b);
  }

  /** Those that wait to be claimed, on the days that have come. */
  private get dueTasks(): PlanTask[] {
    // The check of the day matters because a free purchase is due even without any word from the
    // server, and would be marked before its day.
    return this.tasks.filter((task) => task.tpl.day <= this.today && isDue(task));
  }

  override checkTip(): boolean {
    // Without states from the server, every free purchase would look unclaimed and raise the tip.
    if (!this.info.cpinfos.length) return false;
    return this.dueTasks.length > 0 || this._tpls.some((chest) => this.goalOf(chest).canGet);
  }

  // ---- what it shows ----

  override initPanel(): void {
    const { listDay, tabType } = this.view;
    tabType.selectedIndex = 0;
    tabType.on('change', this, this.turn);
    listDay.selectHandler = (index) => {
      const day = this.days[index] ?? this.day;
      // A day still to come puts the mark back on the day shown. Should that call this handler
      // again, neither branch applies and nothing more happens.
      if (day > this.today) listDay.selectedIndex = this.days.indexOf(this.day);
      else if (day !== this.day) {
        this.day = day;
        this.turn();
      }
    };
  }

  private turn(): void {
    this.view.listTask.scrollTo(0);
    this.redraw();
  }

  override preOpen(): void {
    // The latest day with tasks that has come: with days 1, 2 and 5 on day 4 it is 2. This relies
    // on `days` being in ascending order.
    this.day = this.days.findLast((day) => day <= this.today) ?? 1;
    this.view.boxRwdPrev.visible = false;
  }

  override afterOpen(): void {
    super.afterOpen();
    this.view.listDay.scrollTo(this.days.indexOf(this.day));
  }

  override renderPanel(): void {
    this.renderBanner(this.view);
    this.renderChests();
    this.renderTasks();
  }

  private renderChests(): void {
    const { listRwd, proRwd, labProRwd } = this.view;
    listRwd.array = this._tpls.map((chest) => ({ ...this.goalOf(chest), man: this }));
    labProRwd.text = this.boxProg;
    // Without chests there is no cell to measure, and the width counts as 0.
    const width = listRwd.getCell(0)?.width ?? 0;
    const needed = this._tpls.map(({ key1 }) => key1);
    // The bar is measured to the middle of each chest. With chests at 10 and 30 points, 50 to the
    // first and 100 between them, 20 points fill 50 + 100 * 10 / 20 = 100. Beyond the last chest
    // the length is Infinity, which the cap below turns into a full bar.
    const length = filledLength(this.boxProg, needed, listRwd.x - proRwd.x + width / 2, listRwd.spaceX + width);
    proRwd.value = Math.min(1, length / proRwd.width);
  }

  private renderTasks(): void {
    const { view, days, dueTasks, today } = this;
    view.listDay.array = days.map((day) => ({
      selectBtn: { label: StrTools.toStr(DAY_TEXT, [day]), disabled: day > today, selected: day === this.day },
      imgTipDay: { visible: dueTasks.some(({ tpl }) => tpl.day === day) },
    }));
    view.listDay.selectedIndex = days.indexOf(this.day);
    // Tabs count from 0 and task types from 1, so the fourth tab, index 3, holds the purchases of
    // type 4.
    const isOfTab = (tab: number, { tpl }: PlanTask) => tpl.day === this.day && tpl.type === tab + 1;
    for (const [tab, dot] of [view.imgTipTab0, view.imgTipTab1, view.imgTipTab2, view.imgTipTab3].entries()) {
      dot.visible = dueTasks.some((task) => isOfTab(tab, task));
    }
    const shown = this.tasks.filter((task) => isOfTab(view.tabType.selectedIndex, task)).sort(claimedLast);
    // `isOver` goes into copies, so the cached tasks stay as they are; the cell uses it to offer
    // no way to a task once the event has ended.
    view.listTask.array = shown.map((task) => ({ ...task, isOver: this.isOver }));
  }

  /** Shows what is in a chest, in a bubble over it. */
  showRwdPrev(cell: PanshengRwdCell): void {
    const { boxRwdPrev, listRwdPrev, boxPage } = this.view;
    listRwdPrev.array = cell.dataSource!.tpl.rwd;
    const { x } = boxPage.toLocal(cell.toGlobal({ x: cell.width / 2, y: 0 }));
    boxRwdPrev.width = listRwdPrev.width;
    // Keeps the right half of the bubble and the margin inside the page: for a page of 600 and a
    // bubble of 200, `x` is at most 600 - 32 - 100 = 468.
    boxRwdPrev.x = Math.min(x, boxPage.width - MARGIN - listRwdPrev.width / 2);
    boxRwdPrev.visible = true;
  }

  override mouse_click({ target }: Touch): void {
    // A tap on a chest is left out, since it would otherwise hide the bubble that the same tap
    // opens.
    if (!(target instanceof Button) || target.name !== 'btnRwd') this.view.boxRwdPrev.visible = false;
  }
}
