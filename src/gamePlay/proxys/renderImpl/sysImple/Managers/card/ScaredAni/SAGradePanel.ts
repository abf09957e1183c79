/*
 * Lists the grades it is given and scrolls to the current one; `showGradeAttr` stores both values
 * before opening because `draw` reads them.
 */
import { shengshou1UI } from '#ui/shengshou1UI';
import { ManagerBase } from '../../ManagerBase.ts';
import type { SAGradeTpl } from './SAGradeTpl.ts';

/** All grades of a sacred beast. */
export class SAGradePanel extends ManagerBase<shengshou1UI> {
  private rows: readonly SAGradeTpl[] = [];
  private current = 0;

  constructor() {
    super(shengshou1UI, { free: true });
  }

  showGradeAttr(rows: readonly SAGradeTpl[], current: number): void {
    this.rows = rows;
    this.current = current;
    this.openMe();
  }

  override draw(): void {
    // Each entry carries `current` too, so that a cell can compare its own grade with it.
    this.view.listGrade.array = this.rows.map((row) => ({ row, current: this.current }));
    this.view.listGrade.scrollTo(this.rows.findIndex(({ grade }) => grade === this.current));
  }
}
