/*
 * Puts together one festival window out of four managers: sign-in, exchange, reward track and
 * crusade. Each is built with its own FunID and this window and is set up at once, while the
 * getters name the window's red dot and button.
 */
import { FunID } from '../../funcOpen/FunID.ts';
import { RDType } from '../../redDot/RDType.ts';
import { ActFrameManager } from '../base/ActFrameManager.ts';
import { CrusadeManager } from '../crusade/CrusadeManager.ts';
import { ActivityRewardManager } from '../eventTrack/ActivityRewardManager.ts';
import { GrainRainExchangeManager } from '../exchange/GrainRainExchangeManager.ts';
import { SpringSign } from '../goddess/SpringSign.ts';

const BUTTON = 25;

/** The window of the moon festival. */
export class FestivalActMainManager extends ActFrameManager {
  override initManager(): void {
    new SpringSign(FunID.FESTIVAL_SIGN, this).setUp();
    new GrainRainExchangeManager(FunID.FESTIVAL_EXCHANGE, this).setUp();
    // No RewardType is passed here, so the manager works with what it does without one.
    new ActivityRewardManager(FunID.FESTIVAL_REWARD, this).setUp();
    new CrusadeManager(FunID.FESTIVAL_CRUSADE, this).setUp();
  }

  override get rdType(): number {
    return RDType.FESTIVAL;
  }

  override get buttonID(): number {
    return BUTTON;
  }
}
