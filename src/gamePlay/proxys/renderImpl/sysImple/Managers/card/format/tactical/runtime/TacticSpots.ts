import { TacticSpotsUI } from '#ui/cells/TacticSpotsUI';
import type { TacticalTpl } from '../tpl/TacticalTpl.ts';

/** A tactic as it lies on the ground, with what it gives each cell. */
export class TacticSpots extends TacticSpotsUI<TacticalTpl> {
  protected override showData(tactic: TacticalTpl): void {
    const { boxFmt0, boxFmt1, boxFmt2, boxFmt3, boxFmt4, boxFmt5, boxFmt6, boxFmt7, boxFmt8 } = this;
    [boxFmt0, boxFmt1, boxFmt2, boxFmt3, boxFmt4, boxFmt5, boxFmt6, boxFmt7, boxFmt8].forEach((box, cell) => {
      box.posIndex = cell;
      box.showTactic(tactic, true);
    });
  }
}
