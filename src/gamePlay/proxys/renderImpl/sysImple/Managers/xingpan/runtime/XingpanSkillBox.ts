/*
 * Fills one entry of the skill list from a threshold row: the skill with its name, level and
 * description, and the level sum that it asks for.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { XingpanSkillBoxUI } from '#ui/cells/XingpanSkillBoxUI';
import { skillOfPage } from '../shownAstrals.ts';
import type { XingguangSkillTpl } from '../tpl/XingguangSkillTpl.ts';

const Text = { LEVEL: 1111, THRESHOLD: 1940 } as const;

export class XingpanSkillBox extends XingpanSkillBoxUI<XingguangSkillTpl> {
  protected override showData(row: XingguangSkillTpl): void {
    const skill = skillOfPage(row);
    if (!skill) return;
    const { name, effDesc } = skill.baseInfo;
    this.skill.dataSource = skill;
    this.labName.text = name;
    // The page's level sum from which the skill holds, not the skill's own level, which labLev
    // shows.
    this.labNeed.text = StrTools.toStr(Text.THRESHOLD, [row.lev]);
    this.labLev.text = StrTools.toStr(Text.LEVEL, [skill.dwLevel]);
    this.htmlDesc.html = StrTools.formatHTML(effDesc);
  }
}
