/*
 * Lets the player choose a group of mines, hands its number to the manager and closes itself.
 */
import { longmaiUI } from '#ui/longmaiUI';
import { SysRef } from '../../SysRef.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { ATLAS } from './mineView.ts';

/** The choice among the four groups of mines. */
export class DragonVeinEnterPanel extends ManagerBase<longmaiUI> {
  constructor() {
    super(longmaiUI, { atlas: ATLAS, funcId: FunID.DRAGON_VEIN, free: true });
  }

  override beforeOpen(): boolean {
    // Tells the player itself why the window stays shut.
    return SysRef.dragonVeinManager.isInSeason();
  }

  override initPanel(): void {
    const { btn0, btn1, btn2, btn3 } = this.view;
    for (const [i, button] of [btn0, btn1, btn2, btn3].entries()) {
      button.on('tap', this, () => {
        // Groups count from 1, the buttons from 0: `btn2` opens group 3.
        SysRef.dragonVeinManager.openPanel(i + 1);
        this.closeMe();
      });
    }
  }
}
