/*
 * Draws one skill slot, filled or empty. Both controls call `change`, which the manager adds to
 * the data of each row.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { SummitSetSkillBoxUI } from '#ui/cells/SummitSetSkillBoxUI';
import { getTypeName, type SkillSlot, skillRow } from './skillSlots.ts';

const Text = { GO: 21, ASSIGN: 791, EMPTY: 1764, CHANGE: 1765 };

/** The place of one skill. */
export class SummitSetSkillBox extends SummitSetSkillBoxUI<SkillSlot & { change(): void }> {
  override onAwake(): void {
    for (const control of [this.btnChoose, this.imgAdd]) control.on('tap', this, () => this.dataSource!.change());
  }

  protected override showData({ type, skill }: SkillSlot): void {
    // The table row decides, not the skill: an id or level without a row looks like an empty slot.
    const row = skillRow(skill);
    this.labType.text = getTypeName(type);
    this.labName.text = row?.name ?? StrTools.toStr(Text.EMPTY);
    this.imgAdd.visible = !row;
    this.imgSkill.visible = row !== undefined;
    if (row) this.imgSkill.resID = String(row.resID);
    // The label of an empty slot is put together from two texts.
    this.btnChoose.label = row ? StrTools.toStr(Text.CHANGE) : StrTools.toStr(Text.GO) + StrTools.toStr(Text.ASSIGN);
  }
}
