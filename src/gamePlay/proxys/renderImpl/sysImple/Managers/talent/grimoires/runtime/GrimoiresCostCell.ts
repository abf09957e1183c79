import { GrimoiresCostCellUI } from '#ui/cells/GrimoiresCostCellUI';
import { itemOf } from '../../../card/backItems.ts';
import type { Choice } from '../../../Others/Choice.ts';

interface Copies {
  itemid: number;
  choice: Choice;
  /** Whether the bag has as many as are needed. */
  enough: boolean;
}

/** The copies that a level takes, and how many of them are chosen. */
export class GrimoiresCostCell extends GrimoiresCostCellUI<Copies> {
  protected override showData({ itemid, choice, enough }: Copies): void {
    this.boxItem.dataSource = itemOf(itemid, 1);
    this.labCount.text = choice.count;
    this.imgTip.visible = enough;
  }
}
