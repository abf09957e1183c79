/*
 * Shows three kinds of reward on three tabs, with the trial's state read from
 * SysRef.endlessPractice at every draw. The first tab lists goals that can be claimed from their
 * own rows. The other two share listRwd and fill it differently, one with rank brackets and the
 * other with daily wave rewards, so a change of tab scrolls that list back and redraws everything.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { fubenshilian6UI } from '#ui/fubenshilian6UI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { GameAction } from '../Others/GameAction.ts';
import { RankType } from '../rank/RankType.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { unclaimedFirst, type WaveGoal } from './cells/WaveGoalCell.ts';
import { EndlessCmd, GP_REWARD_STEP } from './EndlessCmd.ts';
import { allBrackets, allWaves, rankPrize, rewardWaves, waveRow } from './endlessRules.ts';
import { TrialDot } from './trialDots.ts';

/**
 * These are the indexes of tabRwd, so they must follow the order of its tabs.
 */
const RankPanelType = { SUPER: 0, RANK: 1, DAILY: 2 } as const;
const CLEAR_WAVE_TEXT = 19;

/** What the endless trial gives: for the first time at a wave, for a place, and each day. */
export class RwdPanel extends ManagerBase<fubenshilian6UI> {
  constructor() {
    super(fubenshilian6UI, { atlas: 'fuben.json', free: true });
  }

  override initPanel(): void {
    const { tabRwd, listRwd, imgTipSuper } = this.view;
    tabRwd.on('change', this, () => {
      listRwd.scrollTo(0);
      this.redraw();
    });
    RDBinder.bindRD(imgTipSuper, TrialDot.ENDLESS_REWARD);
  }

  override preOpen(): void {
    this.view.tabRwd.selectedIndex = RankPanelType.SUPER;
    this.view.listSuper.scrollTo(0);
  }

  override draw(): void {
    const { view } = this;
    const tab = view.tabRwd.selectedIndex;
    view.boxSuper.visible = tab === RankPanelType.SUPER;
    view.boxRwd.visible = tab !== RankPanelType.SUPER;
    view.boxMyRank.visible = view.labTip.visible = tab === RankPanelType.RANK;
    view.boxRank.visible = tab === RankPanelType.DAILY;
    if (tab === RankPanelType.RANK) this.drawRanks();
    else if (tab === RankPanelType.DAILY) this.drawDaily();
    else view.listSuper.array = unclaimedFirst(this.goals);
  }

  private get goals(): WaveGoal[] {
    const { topFloor, claimed } = SysRef.endlessPractice;
    // Reaching and claiming are told apart: with topFloor 30 the goal of wave 30 has canGet true,
    // that of wave 31 false, and hasGet depends on claimed alone.
    return rewardWaves(this.getGpV(GP_REWARD_STEP)).map(({ wave, firstRwd }) => ({
      words: StrTools.toStr(CLEAR_WAVE_TEXT, [wave]),
      wave,
      curWave: topFloor,
      rwd: firstRwd,
      canGet: topFloor >= wave,
      hasGet: claimed.includes(wave),
      // The index sent is the wave number, not the row's position, which unclaimedFirst may
      // change.
      claim: () =>
        this.request(EndlessCmd.REQ_FIRST_RWD, { index: wave }, [EndlessCmd.MSG_FIGHTTEAM, EndlessCmd.RESULT]),
      go: () => GameAction.workFor(0, this),
    }));
  }

  private drawRanks(): void {
    const { view } = this;
    const { rankIndex } = SysRef.endlessPractice;
    // Every row also carries the id of the one before: ids 1, 3 and 10 give lastid 0, 1 and 3.
    view.listRwd.array = allBrackets().map((row, i, all) => ({ ...row, lastid: all[i - 1]?.id ?? 0 }));
    RankType.setRankRes(rankIndex, view.labMyRank, view.imgMyRank);
    // A rankIndex of 0 means no place, and the label for that stands in for the rank.
    view.labMyRank.visible = rankIndex > 0;
    view.labNoRank.visible = rankIndex === 0;
    view.listRwdRank.array = rankPrize(rankIndex);
  }

  private drawDaily(): void {
    const { view } = this;
    const { startFloor, todayTopFloor } = SysRef.endlessPractice;
    // Returning an empty array makes flatMap drop the row: with startFloor 20, wave 19 goes and
    // wave 20 stays.
    view.listRwd.array = allWaves().flatMap(({ wave, rwd }) =>
      wave < startFloor ? [] : { id: wave, rwd, daily: true },
    );
    view.labCha.text = todayTopFloor || '';
    // A floor without a row of its own yields an empty list, and that in turn shows labNoStage.
    view.listMyDailyRwd.array = waveRow(todayTopFloor)?.rwd ?? [];
    view.labNoStage.visible = view.listMyDailyRwd.array.length === 0;
  }
}
