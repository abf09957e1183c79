import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { SysRef } from '../../SysRef.ts';

/**
 * The way to the tip of any item. It imports none of the tips, so every icon and cell may import it.
 *
 *     SItemTips.showTips({ dwBaseId: 320001 });
 */
export const SItemTips = {
  /** `canOper` is for the player's own things: the tip then offers what can be done with them. */
  showTips(item: Item | null | undefined, canOper = false): void {
    if (item) SysRef.othersManager?.itemTips.showTips(item, canOper);
  },
};
