import { ItemType } from '#game/resource/pattern/ItemKind';
import { ItemTpl } from '#game/resource/pattern/ItemTpl';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { SysRef } from '../../SysRef.ts';
import { getCardsBySign } from '../card/bagQueries.ts';
import { StarUp } from '../card/StarUp.ts';

/** What doesn't lie in the bag with all the rest, by the type of its items. A hero counts at whatever star he is by now. */
const KEPT_ELSEWHERE: Partial<Record<number, (item: ItemTpl) => number>> = {
  [ItemType.CARD]: ({ cardID }) => getCardsBySign(StarUp.getSign(cardID)).length,
  [ItemType.GEM]: ({ id }) =>
    SysRef.gemManager.getGemCount(id) + SysRef.gemManager.awkGemBag.filter(({ tpl }) => tpl.id === id).length,
  [ItemType.RUNE]: ({ id }) => SysRef.runeManager.allRune.filter(({ dwBaseId }) => dwBaseId === id).length,
  [ItemType.FATE]: ({ id }) => SysRef.fateManager.BagInfo.list.filter(({ data }) => data.baseId === id).length,
  [ItemType.STAR_CHART]: ({ id }) => SysRef.xingpanManager.getCount(id),
  [ItemType.GODHOOD]: ({ id }) => SysRef.godhoodManager.bag.filter(({ baseId }) => baseId === id).length,
  [ItemType.GRIMOIRES]: ({ id }) => SysRef.grimoiresManager.bag.filter(({ dwBaseId }) => dwBaseId === id).length,
  [ItemType.BADGE]: ({ id }) => SysRef.badgeManager.badgeBagArr.filter(({ baseId }) => baseId === id).length,
};

/** How many of an item the player has, wherever that kind is kept. */
export function countHoldings(itemId: number): number {
  const item = ItemTpl.peek(itemId);
  const count = item && KEPT_ELSEWHERE[item.type];
  return count ? count(item) : (MyLogicData.data?.bag.getItemCountByBaseId(itemId) ?? 0);
}
