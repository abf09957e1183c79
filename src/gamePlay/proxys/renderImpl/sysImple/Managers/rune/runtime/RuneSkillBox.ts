/*
 * Shows a rolled skill with its icon, level and description, or a placeholder when runeSkillRow
 * finds no row. Both looks share one cell, so each call of showData switches the two boxes over.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { QualityType } from '#gamePlay/proxys/logicImpl/QualityType';
import { RuneSkillBoxUI } from '#ui/cells/RuneSkillBoxUI';
import type { Skill } from '../../card/strength/Way.ts';
import { SkillTips } from '../../tips/SkillTips.ts';
import { runeSkillRow } from '../Rune.ts';

/** A skill of a roll; without one, the place of one that is yet to be rolled. */
export class RuneSkillBox extends RuneSkillBoxUI<Partial<Skill>> {
  override onAwake(): void {
    // The cast relies on showData, which hides this box when the data has no skill row.
    this.boxSkill.on('tap', this, () => SkillTips.getMe().open(this.dataSource as Skill));
  }

  /**
   * An empty entry becomes id 0 and level 0, so the lookup needs no case of its own.
   */
  protected override showData({ dwBaseId = 0, dwLevel = 0 }: Partial<Skill>): void {
    const row = runeSkillRow({ dwBaseId, dwLevel });
    this.boxSkill.visible = row !== undefined;
    this.labRandom.visible = !row;
    if (!row) return;
    this.imgSkill.resID = String(row.resID);
    this.labName.text = `${row.name} ${row.level}级`;
    this.labName.color = QualityType.getColor(row.quality);
    this.htmlDesc.html = StrTools.formatHTML(row.effDesc, '#bebebe', 18);
  }
}
