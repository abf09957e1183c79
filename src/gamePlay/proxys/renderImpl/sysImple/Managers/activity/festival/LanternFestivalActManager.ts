/*
 * Puts together one festival window out of four managers: a battle gift, sign-in, reward track and
 * exchange. initManager builds each with its own FunID and this window and sets it up at once. The
 * getters name the window's red dot and button.
 */
import { BattleGiftPanel } from '../../battleGift/BattleGiftPanel.ts';
import { FunID } from '../../funcOpen/FunID.ts';
import { RankID } from '../../rank/RankID.ts';
import { RDType } from '../../redDot/RDType.ts';
import { RewardType } from '../../reward/RewardType.ts';
import { ActFrameManager } from '../base/ActFrameManager.ts';
import { ActivityRewardManager } from '../eventTrack/ActivityRewardManager.ts';
import { GrainBudsExchangeManager } from '../exchange/GrainBudsExchangeManager.ts';
import { SpringSign } from '../goddess/SpringSign.ts';

const BUTTON = 46;

/** The window of the lantern festival. */
export class LanternFestivalActManager extends ActFrameManager {
  override initManager(): void {
    new BattleGiftPanel(FunID.LANTERN_FESTIVAL_BATTLE, this).setUp();
    new SpringSign(FunID.LANTERN_FESTIVAL_SIGN, this).setUp();
    new ActivityRewardManager(FunID.LANTERN_FESTIVAL_REWARD, this, RewardType.LANTERN_FESTIVAL).setUp();
    // The exchange takes a RankID besides its FunID; both must belong to this festival, since
    // GrainRainMainManager uses the same class with other ids.
    new GrainBudsExchangeManager(FunID.LANTERN_FESTIVAL_EXCHANGE_2, this, RankID.LANTERN_FESTIVAL_RANK).setUp();
  }

  override get rdType(): number {
    return RDType.LANTERN_FESTIVAL;
  }

  override get buttonID(): number {
    return BUTTON;
  }
}
