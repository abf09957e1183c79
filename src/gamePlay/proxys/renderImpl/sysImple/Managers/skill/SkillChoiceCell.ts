/*
 * Shows one skill of a choice and marks it if it is worn. What a tap does is up to the record's
 * own choose, so the cell needn't know who offers the choice.
 */
import type { SkillTpl } from '#game/resource/pattern/SkillTpl';
import { SkillChoiceCellUI } from '#ui/cells/SkillChoiceCellUI';
import { effectOf } from '../talent/talentLooks.ts';

interface SkillChoice {
  skill: SkillTpl;
  isWorn?: boolean;
  choose(): void;
}

/** A skill that can be chosen. */
export class SkillChoiceCell extends SkillChoiceCellUI<SkillChoice> {
  override onAwake(): void {
    this.btnClick.on('tap', this, () => this.dataSource!.choose());
  }

  protected override showData({ skill, isWorn = false }: SkillChoice): void {
    this.imgCtn.resID = String(skill.resID);
    this.labName.text = skill.name;
    this.htmlDesc.html = effectOf(skill);
    this.imgWear.visible = isWorn;
  }
}
