import { later } from '#gamePlay/later';
import { RDType } from '../../redDot/RDType.ts';
import { ActFrameManager } from '../base/ActFrameManager.ts';

const BUTTON = 33;

/** The window of the rank contests. */
export class LimitRankActManager extends ActFrameManager {
  override initManager(): void {
    later('FateRaceManager'); // one for each of 368, 370 to 375, 385, 386, 401 and 402
  }

  override get rdType(): number {
    return RDType.LIMIT_RANK;
  }

  override get buttonID(): number {
    return BUTTON;
  }
}
