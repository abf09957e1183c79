import type { Touch } from '#engine';
import { ItemKind } from '#game/resource/pattern/ItemKind';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { IconGrid } from './IconGrid.ts';

/** An item in the bag, where something can be done with it. */
export class BagGrid extends IconGrid {
  constructor(item: Item | null = null, width = 124, height = 124) {
    super(item, width, height);
  }

  /** The cell around it says how many fragments there are and are needed. */
  override updateCount(count = -1): void {
    super.updateCount(ItemKind.isCardFragment(this.info!) ? 0 : count);
  }

  protected override clickHandler(_touch: Touch): void {
    this.answer(true);
  }
}
