/*
 * Shows a task's number and whether it is done, hides itself when it has no task, and opens
 * StarTaskPanel on a tap as long as the task is not done.
 */
import { CardTaskBoxUI } from '#ui/cells/CardTaskBoxUI';
import { type StarTask, StarTaskPanel } from '../StarTaskPanel.ts';

/** One of the tasks that lead to a hero's next star. */
export class CardTaskBox extends CardTaskBoxUI<StarTask | undefined> {
  override onAwake(): void {
    this.on('tap', this, this.onClick);
  }

  protected override showData(task: StarTask | undefined): void {
    this.visible = task !== undefined;
    if (!task) return;
    this.labName.text = `任务${task.index}`;
    this.imgSuc.visible = task.com;
  }

  onClick(): void {
    const task = this.dataSource;
    if (task && !task.com) StarTaskPanel.getMe().showMe(task);
  }
}
