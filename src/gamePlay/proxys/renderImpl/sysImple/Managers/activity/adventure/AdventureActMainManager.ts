import type { jingcaihuodongzhuUI } from '#ui/jingcaihuodongzhuUI';
import { FunID } from '../../funcOpen/FunID.ts';
import { RDType } from '../../redDot/RDType.ts';
import { ActFrameManager } from '../base/ActFrameManager.ts';
import { NewSerSuperCharge } from '../newSer/NewSerSuperCharge.ts';
import { AdventureManager } from './AdventureManager.ts';

/** The window of the board, and of the rewards for paying while it is laid out. */
export class AdventureActMainManager extends ActFrameManager<jingcaihuodongzhuUI> {
  adventure!: AdventureManager;

  override initManager(): void {
    this.adventure = new AdventureManager(FunID.ADVENTURE_ACT, this).setUp();
    new NewSerSuperCharge(FunID.SUPERCHARGE_ADVENTURE, this).setUp();
  }

  override get rdType(): number {
    return RDType.ADVENTURE;
  }

  override get buttonID(): number {
    return 7;
  }
}
