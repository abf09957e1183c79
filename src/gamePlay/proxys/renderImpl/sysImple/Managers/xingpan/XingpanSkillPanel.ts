/*
 * Shows the skill rows of one page, with tabs to switch between pages. The tabs are its own, so
 * browsing here does not move the chart.
 */
import { xingpanjinengUI } from '#ui/xingpanjinengUI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { skillRowsOf } from './chartRules.ts';
import { CHART_PANEL, showPageTabs } from './shownAstrals.ts';

/** The levels of each page's skill. */
export class XingpanSkillPanel extends ManagerBase<xingpanjinengUI> {
  constructor() {
    super(xingpanjinengUI, CHART_PANEL);
  }

  override initPanel(): void {
    this.view.tabPage.on('change', this, this.redraw);
  }

  override preOpen(): void {
    const { tabPage, listSkill } = this.view;
    showPageTabs(tabPage, SysRef.xingpanManager.totalPage.length);
    // Starts on the page that the chart shows.
    tabPage.selectedIndex = SysRef.xingpanManager.page - 1;
    // Hidden tabs leave no gap: with a top of 100 and a height of 50 the list starts at 174, or at
    // 100 without tabs.
    listSkill.top = tabPage.top! + (tabPage.visible ? tabPage.height + 24 : 0);
  }

  override draw(): void {
    this.view.listSkill.array = skillRowsOf(this.view.tabPage.selectedIndex + 1);
  }
}
