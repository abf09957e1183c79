/*
 * Sets up the treasure as the page of its own window, and gives that window its red dot and its
 * button.
 */
import { FunID } from '../../funcOpen/FunID.ts';
import { RDType } from '../../redDot/RDType.ts';
import { ActFrameManager } from '../base/ActFrameManager.ts';
import { TreasureManager } from './TreasureManager.ts';

/** The window of the dragon's treasure. */
export class TreasureMainManager extends ActFrameManager {
  override initManager(): void {
    new TreasureManager(FunID.TREASURE, this).setUp();
  }

  override get rdType(): number {
    return RDType.TREASURE;
  }

  override get buttonID(): number {
    return 22;
  }
}
