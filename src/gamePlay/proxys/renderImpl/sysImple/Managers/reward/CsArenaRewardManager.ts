/*
 * Runs the shared track panel on the cross-server arena's rewards and leaves refreshing the dots
 * to the arena's manager.
 */
import { SysRef } from '../../SysRef.ts';
import { CommonRewardManager } from './CommonRewardManager.ts';
import { RewardType } from './RewardType.ts';

/** The track of the cross-server arena. */
export class CsArenaRewardManager extends CommonRewardManager {
  override get rewardType(): number {
    return RewardType.CS_ARENA;
  }

  override refreshTip(): void {
    SysRef.csArenaManager.checkTip();
  }
}
