import { TeamArenaOrderBoxUI } from '#ui/cells/TeamArenaOrderBoxUI';
import { relicSkill } from '../../card/format/relics.ts';
import { relicsOf, type TeamSide } from '../../card/format/teamSides.ts';

const SECRET = '????';

export interface TeamEntry extends TeamSide {
  name: string;
  hide?: boolean;
  /** Lets it change places with a neighbour, where the mode allows that. */
  swap?(): void;
}

/** One team before a series, with its heroes and the skills of its relics. */
export class TeamArenaOrderBox extends TeamArenaOrderBoxUI<TeamEntry> {
  override onAwake(): void {
    this.btnChange.on('tap', this, () => this.dataSource!.swap?.());
  }

  protected override showData(team: TeamEntry): void {
    const { name, cp, fmts, hide = false, swap } = team;
    const skills = hide ? [] : relicsOf(team).map(relicSkill);
    const hasSkills = skills.some(Boolean);
    this.labName.text = hide ? SECRET : name;
    this.labCP.text = hide ? SECRET : `战力：${cp}`;
    this.card.array = hide ? fmts.map(() => null) : fmts;
    this.cardNormal.visible = hide;
    this.skill.array = hasSkills ? skills : [];
    this.noRelic.text = hide ? SECRET : '暂无技能';
    this.noRelic.visible = !hasSkills;
    this.btnChange.visible = swap !== undefined;
  }
}
