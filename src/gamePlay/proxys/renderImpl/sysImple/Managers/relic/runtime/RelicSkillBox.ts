/*
 * Fills the box through its base class, then places the level behind the name and fits the height
 * to the content.
 */
import type { Label } from '#engine';
import type { TableSkill } from '#game/resource/pattern/itemLists';
import { SkillBox } from '../../skill/SkillBox.ts';

const GAP = { level: 5, below: 15 };

/** A relic's skill in words, as high as they need. */
export class RelicSkillBox extends SkillBox {
  protected override showData(skill: TableSkill | null): void {
    super.showData(skill);
    if (!skill) return;
    const [name, level] = [this.getChild<Label>('labName')!, this.getChild<Label>('labLev')!];
    const desc = this.getChild('htmlDesc')!;
    name.text = `${skill.baseInfo.name} `;
    level.text = `${skill.dwLevel}级`;
    // Needs the name's text set first: x 100 and a width of 60 put the level at 165.
    level.x = name.x + name.textWidth + GAP.level;
    this.height = Math.max(this.getChild('imgSkill')!.height, desc.y + desc.height) + GAP.below;
  }
}
