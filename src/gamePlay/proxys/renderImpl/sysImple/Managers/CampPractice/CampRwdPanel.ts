/*
 * Lists the wave rewards of the camp whose tab is chosen, and redraws from the top when the tab
 * changes. Each draw builds the goals afresh from the reward rows and the player's progress, with
 * unclaimedFirst setting their order.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { fubenshilian10UI } from '#ui/fubenshilian10UI';
import { SysRef } from '../../SysRef.ts';
import { CardCamp } from '../card/CardCamp.ts';
import { unclaimedFirst, type WaveGoal } from '../EndlessPractice/cells/WaveGoalCell.ts';
import { TrialDot } from '../EndlessPractice/trialDots.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { GameAction } from '../Others/GameAction.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { isClaimed, isReached, rewardRows, wavesTowards } from './campRules.ts';

const CLEAR_WAVE_TEXT = 1588;

/** The rewards of the camp trial, a tab a camp. */
export class CampRwdPanel extends ManagerBase<fubenshilian10UI> {
  constructor() {
    super(fubenshilian10UI, { atlas: 'fuben.json', free: true });
  }

  override initPanel(): void {
    const { tabCamp, listSuper, imgTip0, imgTip1, imgTip2, imgTip3, imgTip4, imgTip5 } = this.view;
    // The place of a dot in this array is its camp, and draw takes the tab index as the camp too,
    // so both must keep one order.
    for (const [camp, dot] of [imgTip0, imgTip1, imgTip2, imgTip3, imgTip4, imgTip5].entries())
      RDBinder.bindRD(dot, TrialDot.rewardOfCamp(camp));
    tabCamp.selectedIndex = 0;
    tabCamp.on('change', this, () => {
      listSuper.scrollTo(0);
      this.redraw();
    });
  }

  override draw(): void {
    this.view.listSuper.array = unclaimedFirst(this.goalsOf(this.view.tabCamp.selectedIndex));
  }

  private goalsOf(camp: number): WaveGoal[] {
    const progress = SysRef.campPrac.progressOf(camp);
    if (!progress) return [];
    const today = SysRef.campPrac.opencamp;
    const go = () => {
      if (camp === today) GameAction.workFor(0, this);
      else SendMsgTools.message(`今天轮到${CardCamp.getName2(today)}`);
    };
    // With progress at floor 3, wave 4, a goal at floor 3, wave 5 counts 4 and isn't reached. One
    // at floor 2, wave 5 counts 5 and is reached, and one on floor 4 counts 0.
    return rewardRows(camp).map((row) => ({
      words: StrTools.toStr(CLEAR_WAVE_TEXT, [row.floor, row.wave]),
      wave: row.wave,
      curWave: wavesTowards(row, progress),
      rwd: row.firstRwd,
      canGet: isReached(row, progress),
      hasGet: isClaimed(row, progress),
      claim: () => SysRef.campPrac.claim(row),
      go,
      isClosed: camp !== today,
    }));
  }
}
