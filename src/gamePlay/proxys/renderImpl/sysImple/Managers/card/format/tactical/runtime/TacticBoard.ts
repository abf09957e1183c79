import { TacticBoardUI } from '#ui/cells/TacticBoardUI';
import type { TacticalTpl } from '../tpl/TacticalTpl.ts';

/** A tactic at a glance: the cells that it uses are lit. */
export class TacticBoard extends TacticBoardUI<TacticalTpl> {
  protected override showData({ pos }: TacticalTpl): void {
    this.boxBoard.children.forEach((light, cell) => {
      light.visible = pos.includes(cell);
    });
  }
}
