import { splitAsPair } from '#game/resource/pattern/attrLists';
import { ItemKind } from '#game/resource/pattern/ItemKind';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { refundOfSale } from '../equip/growthRules.ts';

/** What selling one of an item brings: amounts by the number of a currency or an item. */
export function meltReturns(item: Item): Map<number, number> {
  const { meltMat, meltItem } = item.baseInfo!;
  const returns = new Map<number, number>();
  for (const { type, value } of [...splitAsPair(meltMat), ...splitAsPair(meltItem)]) {
    if (!returns.has(type)) returns.set(type, value);
  }
  const putIn = ItemKind.isEquip(item) ? refundOfSale({ ...item, dwBaseID: item.dwBaseId }) : [];
  for (const { dwBaseId, dwCount } of putIn) returns.set(dwBaseId, (returns.get(dwBaseId) ?? 0) + dwCount);
  return returns;
}
