/*
 * Lists the grades above 0 and marks the one the player has, read from the state of the blessing
 * manager. It redraws whenever a blessing message arrives.
 */
import { zhufu2UI } from '#ui/zhufu2UI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { BlessingCmd } from './BlessingCmd.ts';
import { BlessingGradeTpl } from './tpl/BlessingGradeTpl.ts';

/** All grades of the blessing. */
export class BlessGradePanel extends ManagerBase<zhufu2UI> {
  constructor() {
    super(zhufu2UI, { free: true });
  }

  override initManager(): void {
    this.listen(BlessingCmd.MSG_BLESS, this.redraw);
  }

  override draw(): void {
    const { listGrade } = this.view;
    const rows = BlessingGradeTpl.all.filter(({ grade }) => grade > 0);
    // Compared by grade, not by position, as the filter shifts the rows. At grade 0 none is
    // marked.
    const current = rows.findIndex(({ grade }) => grade === SysRef.blessManager.state.grade);
    listGrade.array = rows.map((row, i) => ({ row, isCurrent: i === current }));
    listGrade.scrollTo(current);
  }
}
