/*
 * Draws one node of the skill page from a prepared `SkillNode`. A node that teaches a skill shows
 * that skill's icon and name, any other its own picture and no name.
 */
import type { SkillTpl } from '#game/resource/pattern/SkillTpl';
import { ClanSkillNodeUI } from '#ui/cells/ClanSkillNodeUI';
import { clanPicture } from '../clanWords.ts';

export interface SkillNode {
  picture: string;
  /** What it teaches: its icon stands in place of the picture. */
  skill?: SkillTpl;
  level: number;
  isLit: boolean;
  isSelected: boolean;
}

export class ClanSkillNode extends ClanSkillNodeUI<SkillNode> {
  protected override showData({ picture, skill, level, isLit, isSelected }: SkillNode): void {
    this.imgNode.visible = !skill;
    this.imgSkill.visible = Boolean(skill);
    // Just the image that is visible gets a new source; the hidden one keeps what it had.
    if (skill) this.imgSkill.resID = String(skill.resID);
    else this.imgNode.skin = clanPicture(`${picture}.png`);
    // Both are set, so the visible one is right in either case.
    this.imgNode.gray = this.imgSkill.gray = !isLit;
    this.imgSelect.visible = isSelected;
    this.labLev.text = level;
    this.labName.text = skill?.name ?? '';
  }
}
