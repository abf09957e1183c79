/*
 * Puts together one festival window out of four managers: a summon, a reward track, a ranking and
 * an attribute part. initManager builds each with its own FunID and with this window, then sets it
 * up at once. The two getters supply the window's red dot type and the number of its button.
 */
import { FunID } from '../../funcOpen/FunID.ts';
import { RankID } from '../../rank/RankID.ts';
import { RDType } from '../../redDot/RDType.ts';
import { RewardType } from '../../reward/RewardType.ts';
import { ActFrameManager } from '../base/ActFrameManager.ts';
import { ActivityRewardManager } from '../eventTrack/ActivityRewardManager.ts';
import { OptionRankManager } from '../optionSummon/OptionRankManager.ts';
import { OptionSummonManager } from '../optionSummon/OptionSummonManager.ts';
import { SpringAttr } from '../taqing/SpringAttr.ts';

const BUTTON = 47;
/**
 * Goes to the ranking manager alone, as its last argument.
 */
const POINTS_HELP = 1635;

/** The window of the festival of the morning light, around a hero of the light. */
export class ApolloActManager extends ActFrameManager {
  override initManager(): void {
    // No field keeps these managers; their link to the window is the reference that each one is
    // given.
    new OptionSummonManager(FunID.APOLLO_SUMMON, this).setUp();
    new ActivityRewardManager(FunID.APOLLO_REWARD, this, RewardType.APOLLO).setUp();
    new OptionRankManager(FunID.APOLLO_RANK, this, RankID.APOLLO_RANK, POINTS_HELP).setUp();
    new SpringAttr(FunID.APOLLO_ATTR, this).setUp();
  }

  override get rdType(): number {
    return RDType.APOLLO;
  }

  override get buttonID(): number {
    return BUTTON;
  }
}
