/*
 * Fills a list row with an astral's item, name and score, and hides the row when there is no
 * astral.
 */
import { AstralRowUI } from '#ui/cells/AstralRowUI';
import type { XingguangtiTpl } from '../tpl/XingguangtiTpl.ts';

export class AstralRow extends AstralRowUI<XingguangtiTpl | null> {
  protected override showData(astral: XingguangtiTpl | null): void {
    this.visible = Boolean(astral);
    if (!astral) return;
    this.boxItem.dataSource = { dwBaseId: astral.dwBaseId };
    this.labName.text = astral.name;
    this.labScore.text = `评分 ${astral.score}`;
    // Follows the button's state at this moment, so exactly one of the two is visible.
    this.labWorn.visible = !this.btnUse.visible;
  }
}
