/*
 * Shows the day's goals of an event in two tabs, marks a tab while something in it can be claimed,
 * and sends a claim for the tab that is open. List, marks and button all read `tasksOf`, so a mark
 * cannot stand for a row that the list leaves out.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { EventTasksUI } from '#ui/EventTasksUI';
import { type Goal, isSetOn } from '../activityRules.ts';
import { claimRow } from '../sendActOperate.ts';
import { ActivityImpl, type Around } from './ActivityImpl.ts';

/** The day's tasks of an event, in two tabs. The rows of the first have the `subType` 1, those of the second 2. */
export abstract class TasksActivity<Kind extends Around<EventTasksUI>> extends ActivityImpl<Kind> {
  /** The string that tells when the tasks begin anew. */
  protected abstract readonly refreshText: number;

  private tasksOf(tab: number): Goal[] {
    // Tabs count from 0 and `subType` from 1: tab 1 reads the rows of `subType` 2.
    return this.goals(this.rowsOf(tab + 1).filter((row) => isSetOn(row, this.info.nDay)));
  }

  private hasTip(tab: number): boolean {
    return this.tasksOf(tab).some(({ canGet }) => canGet);
  }

  override checkTip(): boolean {
    return this.hasTip(0) || this.hasTip(1);
  }

  override initPanel(): void {
    const { tabType, listTask, btnAuto, labRefreshTip } = this.view;
    labRefreshTip.text = StrTools.toStr(this.refreshText);
    tabType.on('change', this, () => {
      listTask.scrollTo(0);
      this.redraw();
    });
    // The claim names a `subType` and no single row. The tab is read at the tap, so it is the one
    // open then.
    btnAuto.on('tap', this, () => claimRow({ actID: this.actType, subType: tabType.selectedIndex + 1 }));
  }

  override preOpen(): void {
    this.view.tabType.selectedIndex = 0;
    this.view.listTask.scrollTo(0);
  }

  override renderPanel(): void {
    const { view } = this;
    const tab = view.tabType.selectedIndex;
    this.renderBanner(view);
    view.listTask.array = this.tasksOf(tab);
    view.imgTip0.visible = this.hasTip(0);
    view.imgTip1.visible = this.hasTip(1);
    view.imgAutoTip.visible = this.hasTip(tab);
    view.btnAuto.disabled = !this.hasTip(tab);
  }
}
