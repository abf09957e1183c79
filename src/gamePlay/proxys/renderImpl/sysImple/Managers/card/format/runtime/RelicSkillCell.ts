/*
 * Shows the icon of a relic skill, and hides the image when there is no skill to show.
 */
import type { TableSkill } from '#game/resource/pattern/itemLists';
import { RelicSkillCellUI } from '#gamePlay/ui/generated/cells/RelicSkillCellUI';

export class RelicSkillCell extends RelicSkillCellUI<TableSkill | null> {
  protected override showData(skill: TableSkill | null): void {
    this.imgSkill.visible = Boolean(skill);
    if (skill) this.imgSkill.resID = String(skill.baseInfo.resID);
  }
}
