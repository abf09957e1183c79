/*
 * Fills one row of the pairing with a team's number, strength, heroes and relic skills, for either
 * side of the match.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { SummitMatchTeamCellUI } from '#ui/cells/SummitMatchTeamCellUI';
import { relicSkill } from '../card/format/relics.ts';
import { relicsOf, type TeamSide } from '../card/format/teamSides.ts';
import { teamTitle } from './summitView.ts';

/** A team before a match. */
export class SummitMatchTeamCell extends SummitMatchTeamCellUI<TeamSide> {
  protected override showData(team: TeamSide): void {
    const skills = relicsOf(team).map(relicSkill);
    this.labTeam.text = teamTitle(team.index);
    this.labCp.text = `战力：${StrTools.getCurrencyStr(team.cp)}`;
    this.listCard.array = team.fmts;
    this.listSkill.array = skills;
    // The list may hold only empty entries, so its length isn't enough: one real skill shows it,
    // none brings the label.
    this.listSkill.visible = skills.some(Boolean);
    this.labNoRelic.visible = !this.listSkill.visible;
  }
}
