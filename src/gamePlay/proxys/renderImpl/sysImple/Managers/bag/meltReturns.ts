import { splitAsPair } from '#game/resource/pattern/attrLists';
import { ItemKind } from '#game/resource/pattern/ItemKind';
import { later } from '#gamePlay/laterInRules';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';

/** What selling one of an item brings: amounts by the number of a currency or an item. */
export function meltReturns(item: Item): Map<number, number> {
  const { meltMat, meltItem } = item.baseInfo!;
  const returns = new Map<number, number>();
  for (const { type, value } of [...splitAsPair(meltMat), ...splitAsPair(meltItem)]) {
    if (!returns.has(type)) returns.set(type, value);
  }
  // the first `itemReturn` of the row for its `swlev`, and of that for its `swhislev`
  const putIn: readonly Item[] = ItemKind.isEquip(item) ? later('CardEquipManager', []) : [];
  for (const { dwBaseId, dwCount = 0 } of putIn) returns.set(dwBaseId, (returns.get(dwBaseId) ?? 0) + dwCount);
  return returns;
}
