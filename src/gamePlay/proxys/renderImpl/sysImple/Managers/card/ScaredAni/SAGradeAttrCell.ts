/*
 * Draws one grade of a beast as a line for each attribute, boosts before fixed amounts, and marks
 * whether the beast has reached it.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { SAGradeAttrCellUI } from '#ui/cells/SAGradeAttrCellUI';
import { beastName } from './beastRules.ts';
import type { SAGradeTpl } from './SAGradeTpl.ts';
import { amountOf, asBoost, type BeastAttr } from './SacredAniAttrCell.ts';

const GRADE = 827;
const NOT_REACHED = 0.4;

interface Grade {
  row: SAGradeTpl;
  /** The grade that the beast has. */
  current: number;
}

/** A grade of a beast with all that it brings. */
export class SAGradeAttrCell extends SAGradeAttrCellUI<Grade> {
  protected override showData({ row, current }: Grade): void {
    const { labName, listAttr, imgBlack } = this;
    const attrs: BeastAttr[] = [...row.perAttr.map(asBoost), ...row.fixAttr];
    labName.text = StrTools.toStr(GRADE, [`${beastName(row.camp)}${row.grade}`]);
    // Boosts carry a name from `asBoost`; fixed attributes usually fall back to the name of their
    // type.
    listAttr.array = attrs.map((one) => ({
      line: `${one.name ?? AttrType.toName(one.type)}+${amountOf(one, one.value)}`,
    }));
    // With `current` 2, grades 1 and 2 are drawn fully and grade 3 at 0.4.
    for (const part of [labName, listAttr, imgBlack]) part.alpha = row.grade <= current ? 1 : NOT_REACHED;
    this.imgCur.visible = row.grade === current;
    imgBlack.visible = row.grade !== current;
  }
}
