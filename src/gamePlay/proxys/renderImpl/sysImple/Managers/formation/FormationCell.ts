/*
 * Shows one row of the list of line-ups and leads from it to the editors. showData fills what
 * belongs to the whole row and then sets the tab, while showTeam fills what belongs to the team
 * under that tab. showTeam also records the index in formation.shownTeams, from which showData
 * restores the tab and editRow picks the team to open.
 */
import { FormationCellUI } from '#ui/cells/FormationCellUI';
import { SysRef } from '../../SysRef.ts';
import { RELIC_SLOTS } from '../card/format/formatRules.ts';
import { tacticIcon } from '../card/format/tactical/tacticLooks.ts';
import { FmtRenamePanel } from './FmtRenamePanel.ts';
import { FormationKind, type FormationTpl } from './FormationTpl.ts';
import { editRow, teamInRow } from './keepers.ts';

/** A line-up in the overview. Nearly all of it opens its editor. */
export class FormationCell extends FormationCellUI<FormationTpl> {
  override onAwake(): void {
    for (const part of [this.btnFmt, this.listSkill, this.listCard, this.btnZhenXing, this.btnTactical]) {
      part.on('tap', this, () => editRow(this.dataSource!));
    }
    this.changeName.on('tap', this, () => FmtRenamePanel.getMe().showMe(this.dataSource!.id));
    this.tabFmt.on('change', this, this.showTeam);
  }

  protected override showData({ id, name, type, multi }: FormationTpl): void {
    const formation = SysRef.formation;
    // getFmt gives an empty object for an index it doesn't know, so undefined here means a row of
    // another kind, and a preset can be renamed before it has ever been saved.
    const preset = type === FormationKind.PRESET ? formation.getFmt(id) : undefined;
    const tactic = preset?.teaminfo && SysRef.tacticalManager.rowInUse(preset.teaminfo.zhenfatype);
    this.labName.text = preset?.name || name;
    this.changeName.visible = preset !== undefined;
    this.btnZhenXing.visible = this.btnTactical.visible = tactic !== undefined;
    this.btnZhenXing.skin = tacticIcon(tactic);
    this.labTactical.text = tactic?.name ?? '';
    this.tabFmt.visible = multi !== 0;
    const index = formation.shownTeams.get(id) ?? 0;
    // A tab that stays at its index reports no change, yet the cell may have got another row, so
    // the team is then drawn directly.
    if (index === this.tabFmt.selectedIndex) this.showTeam(index);
    else this.tabFmt.selectedIndex = index;
  }

  private showTeam(index: number): void {
    const row = this.dataSource!;
    const team = teamInRow(row, index);
    SysRef.formation.shownTeams.set(row.id, index);
    // Only the number of entries matters: a teamCnt of [5, 3] gives three empty objects for index
    // 1.
    this.listTeamCnt.array = Array.from({ length: row.teamCnt[index] ?? 0 }, () => ({}));
    this.listCard.array = team?.cards ?? [];
    this.listSkill.array = RELIC_SLOTS.map((slot) => team?.skills[slot] ?? null);
    this.labCP.text = team?.power ?? 0;
  }
}
