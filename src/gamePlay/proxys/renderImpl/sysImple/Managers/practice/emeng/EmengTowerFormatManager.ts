/*
 * Saves the teams for the nightmare floor above the top one, but only when each needed team has
 * heroes. The editor closes upon the server's answer, not upon the tap.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { SysRef } from '../../../SysRef.ts';
import { SummitFormatManager } from '../../card/format/SummitFormatManager.ts';
import { hasEmptyTeam } from '../../card/format/teamSets.ts';
import { toFormation } from '../../card/format/teams.ts';
import { EmengTowerCmd } from './EmengTowerCmd.ts';

const EMPTY_TEAM = 1775;

/** The editor of the nightmare tower's teams. */
export class EmengTowerFormatManager extends SummitFormatManager {
  override reqSave(): void {
    const teams = this.getFmtData().slice(0, this.teamCnt1);
    // The length is checked too, because a team that is missing altogether can't be found empty: 2
    // teams where 3 are needed are refused.
    if (teams.length < this.teamCnt1 || hasEmptyTeam(teams)) {
      SendMsgTools.msgByID(EMPTY_TEAM);
      return;
    }
    const formations = teams.map((team, k) => toFormation(team, k + 1));
    const tarIndex = SysRef.emengTowerMan.topFloor + 1;
    const taken = EmengTowerCmd.RET_EMENGTOWER_INFO;
    this.request(EmengTowerCmd.REQ_EMENGTOWER_FORMAT, { tarIndex, formations }, taken, this.closeUpon(taken));
  }
}
