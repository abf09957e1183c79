import type { jingcaihuodongzhuUI } from '#ui/jingcaihuodongzhuUI';
import { RDType } from '../../redDot/RDType.ts';
import { ActFrameManager } from '../base/ActFrameManager.ts';

/** The crusades are tabs of festivals. This frame holds none of them. */
export class CrusadeMainManager extends ActFrameManager<jingcaihuodongzhuUI> {
  override get rdType(): number {
    return RDType.CRUSADE;
  }

  override get buttonID(): number {
    return 20;
  }
}
