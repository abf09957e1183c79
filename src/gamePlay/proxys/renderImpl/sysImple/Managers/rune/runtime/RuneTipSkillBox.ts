/*
 * Draws one skill of a rune from its table row and opens the skill tip on a tap of the icon. The
 * optional change callback travels with the skill data, so whoever fills the list decides what a
 * change does.
 */
import { QualityType } from '#gamePlay/proxys/logicImpl/QualityType';
import { RuneTipSkillBoxUI } from '#ui/cells/RuneTipSkillBoxUI';
import type { Skill } from '../../card/strength/Way.ts';
import { effectOf } from '../../talent/talentLooks.ts';
import { SkillTips } from '../../tips/SkillTips.ts';
import { runeSkillRow } from '../Rune.ts';

/** With `change` another can be chosen in its place. */
type Shown = Skill & { change?(): void };

/** A skill in the tip of a rune. */
export class RuneTipSkillBox extends RuneTipSkillBoxUI<Shown> {
  override onAwake(): void {
    this.imgSkill.on('tap', this, () => SkillTips.getMe().open(this.dataSource!));
    // The assertion holds because showData shows this button only for a skill that has a change
    // callback.
    this.change.on('tap', this, () => this.dataSource!.change!());
  }

  protected override showData(skill: Shown): void {
    const row = runeSkillRow(skill);
    // A skill without a row hides the whole cell.
    this.visible = row !== undefined;
    if (!row) return;
    this.imgSkill.resID = String(row.resID);
    this.labName.text = `${row.name} ${row.level}级`;
    this.labName.color = QualityType.getColor(row.quality);
    this.htmlDesc.html = effectOf(row);
    this.change.visible = skill.change !== undefined;
  }
}
