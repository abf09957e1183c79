/*
 * Sets up the wish house as the page of its own window, and gives that window its red dot and
 * button.
 */
import { FunID } from '../../funcOpen/FunID.ts';
import { RDType } from '../../redDot/RDType.ts';
import { ActFrameManager } from '../base/ActFrameManager.ts';
import { WishHouseManager } from './WishHouseManager.ts';

/** The window of the wish house. */
export class WishHouseMainManager extends ActFrameManager {
  override initManager(): void {
    // The empty list replaces the default dot, which belongs to the page beside the wheels.
    new WishHouseManager(FunID.WISH_HOUSE, this, []).setUp();
  }

  override get rdType(): number {
    return RDType.WISH_HOUSE_ACT;
  }

  override get buttonID(): number {
    return 24;
  }
}
