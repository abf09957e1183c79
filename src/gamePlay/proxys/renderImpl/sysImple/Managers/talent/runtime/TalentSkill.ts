/*
 * Shows the skill that a talent row gives: picture, name, level and text come from the skill,
 * while the stars come from the row itself.
 */
import { TalentSkillUI } from '#ui/cells/TalentSkillUI';
import { effectOf, skillTplOf } from '../talentLooks.ts';
import type { TalentTpl } from '../tpl/TalentTpl.ts';

/** What a talent does at one of its stars. */
export class TalentSkill extends TalentSkillUI<TalentTpl> {
  protected override showData(row: TalentTpl): void {
    const skill = skillTplOf(row);
    this.imgIcon.resID = String(skill.resID);
    this.labName.text = skill.name;
    this.labSkillLev.text = `技能${skill.level}级`;
    this.listStar.Star = row.star;
    this.html.html = effectOf(skill);
  }
}
