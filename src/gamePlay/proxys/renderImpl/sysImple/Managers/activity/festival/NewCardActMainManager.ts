/*
 * Puts together one event window out of four managers: a summon, a reward track, an attribute part
 * and a ranking. They are the same classes that ApolloActManager uses, told apart by their ids and
 * set up in another order. The getters name the window's red dot and button.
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

const BUTTON = 26;
/**
 * Equal to the constant in ApolloActManager but separate from it, so a change here leaves that
 * window as it is.
 */
const POINTS_HELP = 1635;

/** The window of the events that welcome a new hero. */
export class NewCardActMainManager extends ActFrameManager {
  override initManager(): void {
    new OptionSummonManager(FunID.NEW_CARD_SUMMON, this).setUp();
    new ActivityRewardManager(FunID.NEW_CARD_REWARD, this, RewardType.QUEEN).setUp();
    new SpringAttr(FunID.NEW_CARD_ADDITION, this).setUp();
    new OptionRankManager(FunID.NEW_CARD_PROGRESS, this, RankID.NEW_CARD_RANK, POINTS_HELP).setUp();
  }

  override get rdType(): number {
    return RDType.NEW_CARD_ACT;
  }

  override get buttonID(): number {
    return BUTTON;
  }
}
