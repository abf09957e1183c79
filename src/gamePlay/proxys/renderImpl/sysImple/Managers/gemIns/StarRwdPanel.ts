/*
 * Lists the star rewards that the gem manager holds, and gives every cell its answer to a tap: a
 * reachable reward is claimed, any other closes the panel.
 */
import { guanfuxuanshang1UI } from '#ui/guanfuxuanshang1UI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';

/** The rewards for the stars of the chapter on show. */
export class StarRwdPanel extends ManagerBase<guanfuxuanshang1UI> {
  constructor() {
    super(guanfuxuanshang1UI, { free: true });
  }

  override initPanel(): void {
    this.view.listRwd.renderHandler = (cell) => {
      cell.pressed = ({ tpl, reachable }) => (reachable ? SysRef.gemInsManager.claim(tpl) : this.closeMe());
    };
  }

  /**
   * Reads the manager's list afresh, so a redraw is enough to show a claim.
   */
  override draw(): void {
    this.view.listRwd.array = SysRef.gemInsManager.starRwd;
  }
}
