import { TacticHeadUI } from '#ui/cells/TacticHeadUI';
import type { TacticEntry } from '../tacticRules.ts';

/** What the tips of a tactic say first: its board, its name, and how far it has come. */
export class TacticHead extends TacticHeadUI<TacticEntry> {
  protected override showData({ info, tpl }: TacticEntry): void {
    this.board.dataSource = tpl;
    this.labName.text = tpl.name;
    this.labLevel.text = `${info?.lev ?? 1}/${tpl.maxLevel}`;
    this.listStar.Star = tpl.star;
  }
}
