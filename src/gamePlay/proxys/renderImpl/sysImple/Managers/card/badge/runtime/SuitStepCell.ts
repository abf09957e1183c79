/*
 * Writes one step of a suit: how many badges it asks for, what it gives and, once met, a mark that
 * it is active. Colour tells met from unmet.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { SuitStepCellUI } from '#ui/cells/SuitStepCellUI';
import type { SuitStep } from '../badgeRules.ts';

const Text = { ACTIVE: 1077, PIECES: 2070, STARS: 2121 } as const;
const Colour = { MET: '#dec580', UNMET: '#bebebe' } as const;

/** What so many badges of a suit give; `named` puts the suit's name first. */
export class SuitStepCell extends SuitStepCellUI<SuitStep & { named?: boolean }> {
  protected override showData({ row, met, named }: SuitStep & { named?: boolean }): void {
    this.schedule.text = `${named ? row.name : ''}${row.lev}${StrTools.toStr(Text.PIECES)}`;
    // A row for 0 stars has the plain mark; one for 3 stars puts that number into its text.
    this.act.text = row.star ? StrTools.toStr(Text.STARS, [row.star]) : StrTools.toStr(Text.ACTIVE);
    this.act.visible = met;
    this.labDesc.text = row.desc;
    this.schedule.color = this.labDesc.color = met ? Colour.MET : Colour.UNMET;
  }
}
