import { RDType } from '../../redDot/RDType.ts';
import { ActFrameManager } from '../base/ActFrameManager.ts';

const BUTTON = 28;

/** The window of the festival of the grain buds. It has no events: its exchange is a tab of the grain rain. */
export class GrainBudsMainManager extends ActFrameManager {
  override get rdType(): number {
    return RDType.GRAIN_BUDS;
  }

  override get buttonID(): number {
    return BUTTON;
  }
}
