/*
 * Puts together one festival window out of six managers, among them two exchanges. Each is built
 * with this window and its own FunID, which keeps apart classes that other festival windows use
 * too, and is set up straight away. The getters name the window's red dot and button.
 */
import { BattleGiftPanel } from '../../battleGift/BattleGiftPanel.ts';
import { FunID } from '../../funcOpen/FunID.ts';
import { RankID } from '../../rank/RankID.ts';
import { RDType } from '../../redDot/RDType.ts';
import { RewardType } from '../../reward/RewardType.ts';
import { ActFrameManager } from '../base/ActFrameManager.ts';
import { CrusadeManager } from '../crusade/CrusadeManager.ts';
import { ActivityRewardManager } from '../eventTrack/ActivityRewardManager.ts';
import { GrainBudsExchangeManager } from '../exchange/GrainBudsExchangeManager.ts';
import { GrainRainExchangeManager } from '../exchange/GrainRainExchangeManager.ts';
import { SpringSign } from '../goddess/SpringSign.ts';

const BUTTON = 23;
/**
 * Only the reward track receives this number, after its reward type.
 */
const TRACK_HELP = 1670;

/** The window of the festival of the grain rain, when the new tea is picked. */
export class GrainRainMainManager extends ActFrameManager {
  override initManager(): void {
    new BattleGiftPanel(FunID.BATTLE_GIFT, this).setUp();
    new SpringSign(FunID.SIGN_1, this).setUp();
    new GrainRainExchangeManager(FunID.GRAINRAIN_EXCHANGE, this).setUp();
    new ActivityRewardManager(FunID.GRAIN_RAIN_REWARD, this, RewardType.GRAIN_RAIN, TRACK_HELP).setUp();
    // Unlike the exchange above, this one also takes a RankID, so its FunID and its RankID have to
    // be changed as a pair.
    new GrainBudsExchangeManager(FunID.EXCHANGE_2, this, RankID.EXCHANGE_2).setUp();
    new CrusadeManager(FunID.CRUSADE, this).setUp();
  }

  override get rdType(): number {
    return RDType.GRAINRAIN_MAIN;
  }

  override get buttonID(): number {
    return BUTTON;
  }
}
