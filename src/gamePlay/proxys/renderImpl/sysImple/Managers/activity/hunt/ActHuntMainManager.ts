import type { jingcaihuodongzhuUI } from '#ui/jingcaihuodongzhuUI';
import { FunID } from '../../funcOpen/FunID.ts';
import { RDType } from '../../redDot/RDType.ts';
import { ActFrameManager } from '../base/ActFrameManager.ts';
import { HuntManager } from './HuntManager.ts';

const HUNTS = [FunID.ACT_HUNT_PROPRIETARY, FunID.ACT_HUNT_GRIMOIRES, FunID.ACT_HUNT_BADGE, FunID.ACT_HUNT_GODHOOD];

/** The window of the treasure hunts that come and go. */
export class ActHuntMainManager extends ActFrameManager<jingcaihuodongzhuUI> {
  override initManager(): void {
    for (const id of HUNTS) new HuntManager(id, this).setUp();
  }

  /** All hunts are behind the button of the first. */
  override get rdType(): number {
    return RDType.ACT_HUNT_PROPRIETARY;
  }

  override get buttonID(): number {
    return 41;
  }

  override initPanel(): void {
    this.view.boxHeadbox.visible = false;
  }
}
