/*
 * Fills one list cell from a grade's table row and a flag that switches the current mark on or
 * off.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { BlessGradeCellUI } from '#ui/cells/BlessGradeCellUI';
import type { BlessingGradeTpl } from '../tpl/BlessingGradeTpl.ts';

const Text = { GRADE: 827, STARS: 828 } as const;

interface Grade {
  row: BlessingGradeTpl;
  isCurrent: boolean;
}

/** A grade of the blessing, with its boosts. */
export class BlessGradeCell extends BlessGradeCellUI<Grade> {
  protected override showData({ row, isCurrent }: Grade): void {
    this.labGrade.text = StrTools.toStr(Text.GRADE, [row.grade]);
    this.labStars.text = StrTools.toStr(Text.STARS, [row.reqStar]);
    this.imgCur.visible = this.labCur.visible = isCurrent;
    // Each boost is copied before the display fields are added, so the table row that other code
    // reads stays unchanged.
    this.listAttr.array = row.upAttr.map((boost) => ({ ...boost, spe: true, separator: ' ' }));
  }
}
