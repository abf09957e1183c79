import type { View } from '#engine';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { TipsBase } from '../Others/TipsBase.ts';

/**
 * A tip of an item or a currency, or of a heap in the bag. When the player has more or less of it, `draw` shows that: what he
 * has chosen stays. With its heap the tip closes.
 */
export abstract class HeldItemTip<Kind extends View> extends TipsBase<Kind, Item> {
  override initManager(): void {
    this.listen(ItemCmd.UPDATE_WEALTH, this.redraw);
    this.listen(ItemCmd.UPDATE_BAG_ITEM, ({ type, tplID, opItem }) => {
      if (!this.isOpenOrComing || tplID !== this._info.dwBaseId) return;
      const isHeap = opItem?.i64Id !== undefined && opItem.i64Id === this._info.i64Id;
      if (isHeap && type === ItemCmd.SUB_DELETE) this.closeMe();
      else {
        if (isHeap) this._info = opItem;
        this.redraw();
      }
    });
  }
}
