import { ItemType } from '#game/resource/pattern/ItemKind';
import { ItemTpl } from '#game/resource/pattern/ItemTpl';
import { onceFor } from '#game/resource/pattern/onceFor';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { SysRef } from '../../SysRef.ts';
import { getCardsBySign } from '../card/bagQueries.ts';
import { StarUp } from '../card/StarUp.ts';
import { CoinType } from '../shop/CoinType.ts';
import { CoinTpl } from '../shop/tpl/CoinTpl.ts';

const inBag = (itemId: number): number => MyLogicData.data?.bag.getItemCountByBaseId(itemId) ?? 0;

/**
 * What doesn't lie in the bag with all the rest, by the type of its items. A hero counts at whatever star he is by now, and a
 * skin also once it has been activated.
 */
const KEPT_ELSEWHERE: Partial<Record<number, (item: ItemTpl) => number>> = {
  [ItemType.CARD]: ({ cardID }) => getCardsBySign(StarUp.getSign(cardID)).length,
  [ItemType.GEM]: ({ id }) =>
    SysRef.gemManager.getGemCount(id) + SysRef.gemManager.awkGemBag.filter(({ tpl }) => tpl.id === id).length,
  [ItemType.RUNE]: ({ id }) => SysRef.runeManager.allRune.filter(({ dwBaseId }) => dwBaseId === id).length,
  [ItemType.FATE]: ({ id }) => SysRef.fateManager.BagInfo.list.filter(({ data }) => data.baseId === id).length,
  [ItemType.STAR_CHART]: ({ id }) => SysRef.xingpanManager.getCount(id),
  [ItemType.FASHION]: ({ id, fashion }) => inBag(id) + Number(SysRef.fashionManager.isGet(fashion)),
  [ItemType.GODHOOD]: ({ id }) => SysRef.godhoodManager.bag.filter(({ baseId }) => baseId === id).length,
  [ItemType.GRIMOIRES]: ({ id }) => SysRef.grimoiresManager.bag.filter(({ dwBaseId }) => dwBaseId === id).length,
  [ItemType.BADGE]: ({ id }) => SysRef.badgeManager.badgeBagArr.filter(({ baseId }) => baseId === id).length,
};

/** How many of an item the player has, wherever that kind is kept. */
function countHoldings(itemId: number): number {
  const item = ItemTpl.peek(itemId);
  const count = item && KEPT_ELSEWHERE[item.type];
  return count ? count(item) : inBag(itemId);
}

const coinByItem = onceFor((rows: typeof CoinTpl.all) => new Map(rows.map(({ id, item }) => [item, id])));

/** How much the player has of anything: of a currency, also by the item that stands for it, or of any other item. */
export function heldOf(id: number): number {
  const coin = CoinType.isCoin(id) ? id : coinByItem(CoinTpl.all).get(id);
  return coin === undefined ? countHoldings(id) : CoinType.getCoinNum(coin);
}
