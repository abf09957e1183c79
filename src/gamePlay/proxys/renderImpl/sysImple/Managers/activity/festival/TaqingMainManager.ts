/*
 * Puts together one festival window out of five managers: a summon, sign-in, reward track, hero
 * part and attribute part. Each is built with its own FunID and this window, then set up at once.
 * The getters name the window's red dot and button.
 */
import { FunID } from '../../funcOpen/FunID.ts';
import { RDType } from '../../redDot/RDType.ts';
import { RewardType } from '../../reward/RewardType.ts';
import { ActFrameManager } from '../base/ActFrameManager.ts';
import { ActivityRewardManager } from '../eventTrack/ActivityRewardManager.ts';
import { SpringSign } from '../goddess/SpringSign.ts';
import { OptionSummonManager } from '../optionSummon/OptionSummonManager.ts';
import { SpringAttr } from '../taqing/SpringAttr.ts';
import { TaQingHeroManager } from '../taqing/TaQingHeroManager.ts';

const BUTTON = 21;

/** The window of the spring outing. */
export class TaqingMainManager extends ActFrameManager {
  override initManager(): void {
    new OptionSummonManager(FunID.TAQING_SUMMON, this).setUp();
    new SpringSign(FunID.SPRING_OUT, this).setUp();
    // The reward type belongs with the FunID: the two together mark this track off from those of
    // other windows.
    new ActivityRewardManager(FunID.TAQING_REWARD, this, RewardType.TA_QING).setUp();
    new TaQingHeroManager(FunID.TAQING_HERO, this).setUp();
    new SpringAttr(FunID.SPRING_ATTR, this).setUp();
  }

  override get rdType(): number {
    return RDType.TAQING;
  }

  override get buttonID(): number {
    return BUTTON;
  }
}
