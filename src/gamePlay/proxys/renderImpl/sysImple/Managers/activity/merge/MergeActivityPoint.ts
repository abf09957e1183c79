/*
 * Shows the player's points against the next target and hands the full list of targets to a popup.
 * Points come from the task info and targets from the table rows, both read afresh at each redraw,
 * so nothing is stored here. The popup is fed from renderPanel and closed with the page.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { hefumubiaoUI } from '#ui/hefumubiaoUI';
import { RDType } from '../../redDot/RDType.ts';
import type { Goal } from '../activityRules.ts';
import type { ActFrameManager } from '../base/ActFrameManager.ts';
import { ActivityImpl } from '../base/ActivityImpl.ts';
import { MergeActivityPointBox } from './MergeActivityPointBox.ts';

/** The points that the tasks of the merge bring, and the rewards for them. */
export class MergeActivityPoint extends ActivityImpl<hefumubiaoUI> {
  /** The `subType` of the row that shows what there is to be had, and of the targets. */
  static readonly POINT_PROG = 1;
  static readonly POINT_TASK = 2;

  constructor(id: number, frame: ActFrameManager) {
    super(hefumubiaoUI, id, frame);
  }

  /** In the order of the table. */
  private get targets(): Goal[] {
    return this.rowsOf(MergeActivityPoint.POINT_TASK).map((row) => this.goalOf(row));
  }

  /**
   * Reads the entry with the highest key. With no entries Math.max gives -Infinity, which finds
   * nothing, so the points are 0.
   */
  private get point(): number {
    return Number(this.taskInfo.get(Math.max(...this.taskInfo.keys()))?.val2 ?? 0);
  }

  override get rdType(): readonly number[] {
    return [RDType.genType(this.actType, 0)];
  }

  override checkTip(): boolean {
    return this.targets.some(({ canGet }) => canGet);
  }

  override initPanel(): void {
    this.view.btnRwd.on('tap', this, () => MergeActivityPointBox.getMe().openPanel(this.targets));
  }

  override renderPanel(): void {
    const { view, targets, point } = this;
    const next = targets.find(({ hasGet }) => !hasGet);
    // Once all are claimed the last target stays on show, with its bar and reward.
    const shown = (next ?? targets.at(-1))?.tpl;
    const text = Number(this.actControlTpl.orther);
    this.renderBanner(view);
    // Without a text number in the control row the description is left as it is.
    if (text) view.htmlDesc.html = StrTools.formatHTML(StrTools.toStr(text), '#f4f4f4');
    view.listItem.array = this.rowsOf(MergeActivityPoint.POINT_PROG)[0]?.rwd ?? [];
    view.labProRwd.text = next ? StrTools.progress(point, next.tpl.key1) : `${point}/已无更多可领奖励`;
    // Capped at a full bar: 150 points towards 200 give 0.75, and 250 give 1.
    view.proRwd.value = shown ? Math.min(1, point / shown.key1) : 0;
    view.boxNext.dataSource = shown?.rwd[0];
    view.imgTipRwd.visible = next?.canGet ?? false;
    const popup = MergeActivityPointBox.getMe();
    // Hands an open popup the new goals, or it would go on showing rewards as they were before a
    // claim.
    if (popup.isOpenOrComing) popup.openPanel(targets);
  }

  override afterClose(): void {
    MergeActivityPointBox.getMe().closeMe();
  }
}
