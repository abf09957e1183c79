/*
 * Runs the shared track panel for the abyss corridor, with two red dots that rely on the same
 * check. The base class calls refreshTip when state or points change, and this has the dots ask
 * checkTip again.
 */
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { SysRef } from '../../SysRef.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { genType } from '../redDot/RDType.ts';
import { CommonRewardManager } from './CommonRewardManager.ts';
import { RewardType } from './RewardType.ts';

/** The track of the abyss corridor. It lights the corridor's entrance and its own button there. */
export class AbysmRewardManager extends CommonRewardManager {
  override get rewardType(): number {
    return RewardType.ABYSM;
  }

  override get isCoinType(): boolean {
    return true;
  }

  override initManager(): void {
    super.initManager();
    for (const index of [0, 1]) RDBinder.watch(this, genType(FunID.ABYSM, 0, index), this.checkTip);
    this.listen(UINotice.PLAYER_LEVEL_CHANGE, this.refreshTip);
  }

  override checkTip(): boolean {
    // While the corridor isn't available the dots stay dark, even with rewards to claim.
    return SysRef.funcopenManager.sysAvailable(FunID.ABYSM) && super.checkTip();
  }

  override refreshTip(): void {
    RDBinder.recheck(this);
  }
}
