import { FunID } from '../../funcOpen/FunID.ts';
import { ActFrameManager } from '../base/ActFrameManager.ts';
import { ZGTMList } from './ZGTMList.ts';

const BUTTON = 48;

/** The window of the counter sale. It has no dot. */
export class ZGTMManager extends ActFrameManager {
  override initManager(): void {
    new ZGTMList(FunID.DRAGON_SOUL_COUNTER_SALE, this).setUp();
    new ZGTMList(FunID.BREAKTHROUGH_COUNTER_REWARD, this).setUp();
  }

  override get buttonID(): number {
    return BUTTON;
  }
}
