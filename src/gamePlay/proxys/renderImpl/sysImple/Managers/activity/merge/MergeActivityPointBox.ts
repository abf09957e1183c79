/*
 * Lists the goals it is handed, the most urgent first. It works nothing out itself, so its caller
 * must pass new goals after each change.
 */
import { hefumubiao1UI } from '#ui/hefumubiao1UI';
import { ManagerBase } from '../../ManagerBase.ts';
import { byUrgency, type Goal } from '../activityRules.ts';

/** All that the points of the merge bring. */
export class MergeActivityPointBox extends ManagerBase<hefumubiao1UI> {
  private targets: readonly Goal[] = [];

  constructor() {
    super(hefumubiao1UI, { free: true });
  }

  openPanel(targets: readonly Goal[]): void {
    this.targets = targets;
    // An open list is only redrawn, so it keeps its scroll position; preOpen resets that.
    if (this.isOpen) this.redraw();
    else this.openMe();
  }

  override preOpen(): void {
    this.view.listTask.scrollTo(0);
  }

  override draw(): void {
    this.view.listTask.array = this.targets.toSorted(byUrgency);
  }
}
