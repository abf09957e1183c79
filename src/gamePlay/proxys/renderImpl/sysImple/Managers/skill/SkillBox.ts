/*
 * Fills whatever skill parts a layout has, looked up by child name, so that layouts with and
 * without name or description can share it. Only the icon is required.
 */
import { Box, type Label, type RichText } from '#engine';
import type { IconApe } from '#game/kyr/render/sysTools/comp/IconApe';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { TableSkill } from '#game/resource/pattern/itemLists';
import type { SkillTpl } from '#game/resource/pattern/SkillTpl';
import { QualityType } from '#gamePlay/proxys/logicImpl/QualityType';

/** A skill by its icon "imgSkill", and by "labName" and "htmlDesc" where its layout has them. Empty without one. */
export class SkillBox extends Box<TableSkill | null> {
  protected override showData(skill: TableSkill | null): void {
    const icon = this.getChild<IconApe>('imgSkill')!;
    const [name, desc] = [this.getChild<Label>('labName'), this.getChild<RichText>('htmlDesc')];
    // Done before the early return, so that a reused box hides its former skill. An id of 0 counts
    // as no skill.
    for (const part of [icon, name, desc]) if (part) part.visible = Boolean(skill?.dwBaseId);
    if (!skill?.dwBaseId) return;
    const row = skill.baseInfo as SkillTpl;
    icon.resID = String(row.resID);
    if (name) Object.assign(name, { text: `${row.name} ${skill.dwLevel}级`, color: QualityType.getColor(row.quality) });
    if (desc) Object.assign(desc, { leading: 4, html: StrTools.formatHTML(row.effDesc) });
  }
}
