import type { OperResult } from '#game/kyr/render/sysTools/OperResult';
import { ItemKind } from '#game/resource/pattern/ItemKind';
import { readItemTemplate } from '#game/resource/pattern/readItemTemplate';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { sampleBadge } from './badge/Badge.ts';
import { getCardItem, getTpl } from './heroTables.ts';

type Returns = Pick<OperResult, 'p1' | 'p2' | 'operItems' | 'errItems' | 'items' | 'items2' | 'item3'>;

/**
 * What a hero has given back at a rebirth, a rollback or a sacrifice, as the result of that lists it. It says nothing of the
 * levels that `worn` things keep.
 */
export function getBackItems(
  { p1, p2, operItems, errItems, items, items2, item3 }: Returns,
  worn: readonly Item[] = [],
): Item[] {
  const returned = [
    ...(p1 ? [heroItem(Number(p1), p2)] : []),
    ...operItems.flatMap((id, i) => stacksOf(Number(id), Number(errItems[i] ?? 0))),
    ...items2.flatMap(({ itemid, itemcount }) => (itemid ? itemOf(itemid, 1, { starlv: itemcount }) : [])),
    ...items.map(({ itemid }) => heroItem(itemid, 1)),
    ...item3.map(({ val1, val2, val3 }) => sampleBadge(val1, { expVal: val2, starVal: val3 })),
  ].map(asNew);
  const left = [...worn];
  return returned.map((item) => {
    const i = left.findIndex(({ dwBaseId }) => dwBaseId === item.dwBaseId);
    return i < 0 ? item : { ...item, ...left.splice(i, 1)[0], dwCount: item.dwCount };
  });
}

export function itemOf(dwBaseId: number, dwCount: number, more: Partial<Item> = {}): Item {
  const item = { dwBaseId, dwCount, ...more };
  readItemTemplate(item);
  return item;
}

/** The card of a hero, which shows it at this very star and level. */
function heroItem(cardid: number, lev: number): Item {
  const card = itemOf(getCardItem(cardid), 1, { cardInfo: { lev, star: getTpl(cardid, true)?.star ?? 0 } });
  return { ...card, baseInfo: { ...card.baseInfo!, cardID: cardid } };
}

/** No two runes are alike, so each has a cell of its own. */
function stacksOf(id: number, count: number): Item[] {
  const stack = itemOf(id, count);
  return ItemKind.isRune(stack) ? Array.from({ length: count }, () => ({ ...stack, dwCount: 1 })) : [stack];
}

/** Glory equipment of which no more is known is shown without what was put into it. */
function asNew(item: Item): Item {
  if (!ItemKind.isGloryEquip(item)) return item;
  const gloryupgradelv = item.equipInfo?.reqLevel;
  return { ...item, glorystrengthenlv: 0, gloryglyphlv: 0, gloryupgradelv, dwBaseID: item.dwBaseId };
}
