/*
 * Puts together one activity window: `initManager` creates a manager for each page, hands it this
 * frame and the id of its function, and sets it up. The frame itself adds only its red dot type
 * and its button.
 */
import { FunID } from '../../funcOpen/FunID.ts';
import { RDType } from '../../redDot/RDType.ts';
import { RewardType } from '../../reward/RewardType.ts';
import { ActFrameManager } from '../base/ActFrameManager.ts';
import { ActivityRewardManager } from '../eventTrack/ActivityRewardManager.ts';
import { NewSerSuperCharge } from '../newSer/NewSerSuperCharge.ts';
import { SpringAttr } from '../taqing/SpringAttr.ts';
import { OptionRankManager } from './OptionRankManager.ts';
import { OptionSummonManager } from './OptionSummonManager.ts';

const TRACK_HELP = 1672;

/** The window of the option summon, and of the events around its hero. */
export class OptionSummonActManager extends ActFrameManager {
  override initManager(): void {
    new OptionSummonManager(FunID.OPTION_SUMMON, this).setUp();
    new NewSerSuperCharge(FunID.SUPERCHARGE_SUMMON, this).setUp();
    new ActivityRewardManager(FunID.OPTIONAL_REWARD, this, RewardType.OPTIONAL, TRACK_HELP).setUp();
    // Given no ranking or help text of its own, it falls back on `RankID.OPTION` and its default
    // help.
    new OptionRankManager(FunID.OPTION_RANK, this).setUp();
    new SpringAttr(FunID.ATTR_1, this).setUp();
  }

  override get rdType(): number {
    return RDType.OPTION_SUMMON;
  }

  override get buttonID(): number {
    return 16;
  }
}
