/*
 * Draws one copy of a grimoire that can be chosen, with its name and a mark; a tap goes to the
 * callback in the entry, so the choice itself is kept elsewhere.
 */
import { GrimoiresBagCellUI } from '#ui/cells/GrimoiresBagCellUI';
import type { Grimoire } from '../Grimoire.ts';
import { isConsumable } from '../grimoireRules.ts';

interface Copy {
  book: Grimoire;
  chosen: boolean;
  tap(): void;
}

/** A copy in the picker. */
export class GrimoiresBagCell extends GrimoiresBagCellUI<Copy> {
  override onAwake(): void {
    this.on('tap', this, () => this.dataSource!.tap());
  }

  protected override showData({ book, chosen }: Copy): void {
    this.boxItem.dataSource = book;
    // Grey from level 2 on.
    this.boxItem.gray = !isConsumable(book);
    this.labName.text = book.baseInfo!.name;
    this.imgSelect.visible = chosen;
  }
}
