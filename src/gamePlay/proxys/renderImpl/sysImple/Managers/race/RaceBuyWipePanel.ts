import { SysRef } from '../../SysRef.ts';
import { PracticeTowerTimeBuyPanel } from '../practice/PracticeTowerTimeBuyPanel.ts';

/** Asks whether one more sweep of the element tower shall be bought. */
export class RaceBuyWipePanel extends PracticeTowerTimeBuyPanel {
  protected override buy(): void {
    SysRef.raceTower.sendRaceTowerBuyWipeCnt(SysRef.raceTower.race);
  }
}
