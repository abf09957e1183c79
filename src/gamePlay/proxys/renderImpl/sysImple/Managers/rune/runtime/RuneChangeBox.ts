/*
 * Shows a rune on offer with its score, attributes and up to two skill names. The same entry
 * supplies the tap handlers, which read dataSource at the time of the tap.
 */
import { QualityType } from '#gamePlay/proxys/logicImpl/QualityType';
import { RuneChangeBoxUI } from '#ui/cells/RuneChangeBoxUI';
import { SkillTips } from '../../tips/SkillTips.ts';
import type { Rune } from '../Rune.ts';
import { runeSkillRow } from '../Rune.ts';

/** The one that is worn has no `wear`. */
interface Offered {
  rune: Rune;
  wear?(): void;
}

/** A rune for a socket. */
export class RuneChangeBox extends RuneChangeBoxUI<Offered> {
  override onAwake(): void {
    // The assertion on wear holds because showData hides the button for an entry without it.
    this.equip.on('tap', this, () => this.dataSource!.wear!());
    for (const [i, label] of [this.labSkill0, this.labSkill1].entries())
      label.on('tap', this, () => SkillTips.getMe().open(this.dataSource!.rune.skills[i]!));
  }

  protected override showData({ rune, wear }: Offered): void {
    this.boxItem.dataSource = rune;
    this.labName.text = rune.runeTpl.name;
    this.labScore.text = rune.runeTpl.score;
    this.listAttr.array = rune.attrs;
    this.equip.visible = wear !== undefined;
    this.labWorn.visible = !wear;
    for (const [i, label] of [this.labSkill0, this.labSkill1].entries()) {
      // A rune with one skill gives undefined for the second place, so that label is hidden, just
      // as for a skill without a row.
      const row = rune.skills[i] && runeSkillRow(rune.skills[i]);
      label.visible = row !== undefined;
      if (!row) continue;
      label.text = `[${row.name}]`;
      label.color = QualityType.getColor(row.quality);
    }
  }
}
