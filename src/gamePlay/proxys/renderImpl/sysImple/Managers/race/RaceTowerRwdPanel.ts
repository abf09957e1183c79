/*
 * Feeds the shared targets panel with the targets of the race currently set in `raceTower`, and
 * claims one by sending its race and recommended floor, which together identify it.
 */
import { SysRef } from '../../SysRef.ts';
import { TargetsPanel } from '../practice/TargetsPanel.ts';
import { RaceTowerCmd } from './RaceTowerCmd.ts';
import type { RaceTowerRwdTpl } from './RaceTowerTpl.ts';

/** The targets of the element tower that is shown. */
export class RaceTowerRwdPanel extends TargetsPanel<RaceTowerRwdTpl> {
  protected get targets() {
    return SysRef.raceTower.targetsOf(SysRef.raceTower.race);
  }

  protected claim({ race, recommandFloor }: RaceTowerRwdTpl): void {
    this.request(RaceTowerCmd.REQ_TOWER_REWARD, { type: race, stage: recommandFloor });
  }
}
