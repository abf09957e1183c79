/*
 * Draws one side of a report: face, name, level, outcome and verdict. For a robot the face, name
 * and level come from its row, for a player from the report itself; outcome and verdict are ready
 * in the data for both.
 */
import { SexType } from '#gamePlay/proxys/logicImpl/SexType';
import { RoleInfoBoxUI } from '#ui/cells/RoleInfoBoxUI';
import { SysRef } from '../../../SysRef.ts';
import { verdictOf } from '../../video/briefings.ts';
import { showFace, shownName } from '../rivals.ts';
import type { ReportSide } from './reportRows.ts';

/** One side of a report. A robot looks as its row says. */
export class RoleInfoBox extends RoleInfoBoxUI<ReportSide> {
  protected override showData({ robot, name, onlyid, level, headid, headframeid, outcome, win }: ReportSide): void {
    if (robot) {
      // A robot with head 0 gets the portrait of its sex; head 12 would give `12.png`.
      this.imgHead.resID = robot.head ? `${robot.head}.png` : SexType.toPortrait(robot.sex);
      SysRef.othersManager.setBotPortBorder(this.border);
    } else showFace(this.imgHead, this.border, headid, headframeid);
    this.labName.text = robot?.name ?? shownName(name, onlyid);
    this.lev.text = robot?.lev ?? level;
    this.labRank.text = outcome;
    this.imgState.skin = verdictOf(win);
  }
}
