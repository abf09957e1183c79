/*
 * Draws one battle with its two team titles and a mark for each side, and turns a click into a
 * replay. The battle's index travels with the replay as `teamPos`.
 */
import type { pbFightBriefing } from '#game/kyr/netconnection/command';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { SummitDetailedReportBoxUI } from '#ui/cells/SummitDetailedReportBoxUI';
import { SysRef } from '../../../SysRef.ts';
import { verdictOf } from '../../video/briefings.ts';
import { OperType } from '../../video/VideoCmd.ts';
import { teamTitle } from '../summitView.ts';

export interface BriefedInning extends pbFightBriefing {
  /** From 0. */
  inning: number;
  /** 1 if the left side has won, -1 if the right, 0 for a draw. */
  fightresult: number;
  /**
   * `res` is the score before this battle, such as "1:0"; the indexes number each side's teams
   * from 1.
   */
  score: { res: string; leftIndex: number; rightIndex: number };
}

const markOf = (result: number) => (result ? verdictOf(result > 0) : getFullResUrl('uiACBase', 'img_ping.png'));

/** One battle of a match. */
export class SummitDetailedReportBox extends SummitDetailedReportBoxUI {
  protected override showData(briefing: BriefedInning): void {
    super.showData(briefing);
    const { score, fightresult } = briefing;
    this.labMyTeam.text = teamTitle(score.leftIndex);
    this.labFoeTeam.text = teamTitle(score.rightIndex);
    this.imgLeft.visible = this.imgRigth.visible = true;
    this.imgLeft.skin = markOf(fightresult);
    // The right side reads the same result with its sign turned. A draw becomes -0, which is falsy
    // like 0 and so keeps the draw mark.
    this.imgRigth.skin = markOf(-fightresult);
  }

  protected override onClick(operType: number): void {
    const { resulttype, fightindex, inning } = this.dataSource as BriefedInning;
    // STATUS passes through unchanged; any other operation is replaced by SUMMIT.
    const wayBack = operType === OperType.STATUS ? operType : OperType.SUMMIT;
    SysRef.videoManager.replay(resulttype, fightindex, wayBack, { teamPos: inning });
  }
}
