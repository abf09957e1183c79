// What he does with what lies in his bag.

import { BagCmd } from '#features/bag/BagCmd';
import { EquipSynCmd } from '#features/equip/EquipSynCmd';
import { NORMAL_SLOTS, scoreOf, slotOf } from '#features/equip/gearRules';
import { batchOf, recipesOf } from '#features/equip/synthesis/synthesisRules';
import { ShopCmd } from '#features/shop/ShopCmd';
import { SelectBoxTpl } from '#features/tips/tpl/SelectBoxTpl';
import { FragmentTpl } from '#game/resource/pattern/FragmentTpl';
import { ItemType } from '#game/resource/pattern/ItemKind';
import { ItemNotice } from '#gamePlay/proxys/logicImpl/ItemNotice';
import { bagOf, freeCells } from '../../world/server/game/bag.ts';
import { type HeldHero, heroesOf, heroStars, isInCrystal } from '../../world/server/game/card/index.ts';
import { gearIn } from '../../world/server/game/equip/pieces.ts';
import { Coin, countOf, FunID, items, table } from '../../world/server/game/kit/index.ts';
import { waresOf } from '../../world/server/game/shop/shelves.ts';
import type { Regular } from './Regular.ts';

const recipes = table(FragmentTpl);
const choices = table(SelectBoxTpl);
/** So much room he keeps in his bag. */
const ROOM = 60;

const ofType = (me: Regular, ...types: number[]) =>
  bagOf(me.player).items.filter(({ base }) => types.includes(items.row(base).type));

/** Opens boxes and eats supplies, and makes heroes of their fragments. */
export function useThings(me: Regular): void {
  for (const { id, base, count } of ofType(me, ItemType.SUPPLY, ItemType.BOX)) {
    const most = items.row(base).maxCnt4Batch || 1;
    for (let left = count; left > 0; left -= most)
      me.ask(ItemNotice.REQ_BATCH_USE, { nItemID: id, nItemNum: Math.min(left, most) });
  }
  // of heroes to choose from he takes the one that he has most of, for his next star
  const signs = heroesOf(me.player).map(({ cardid }) => heroStars.row(cardid).sign);
  for (const { base: dwBaseID, count: itemcount } of ofType(me, ItemType.CHOICE)) {
    const counts = choices
      .row(dwBaseID)
      .items.map(({ baseInfo }) => signs.filter((sign) => sign === heroStars.get(baseInfo.cardID)?.sign).length);
    me.ask(BagCmd.REQ_CHOOSE, { dwBaseID, items: [{ itemid: counts.indexOf(Math.max(...counts)), itemcount }] });
  }
  for (const { id, base, count } of ofType(me, ItemType.CARD_FRAGMENT)) {
    const { reqNum } = recipes.get(base) ?? { reqNum: Infinity };
    if (count >= reqNum) me.ask(BagCmd.REQ_FRAG_COM, { itemonlyids: [{ key: id, val: count - (count % reqNum) }] });
  }
}

/** The best pieces go to the first of his heroes; of what is left over better ones are made, and the rest is sold. */
export function equip(me: Regular, heroes: readonly HeldHero[]): void {
  const { player } = me;
  const pieces = () => ofType(me, ItemType.EQUIP);
  for (const hero of heroes) {
    if (isInCrystal(player, hero)) continue;
    const better = NORMAL_SLOTS.flatMap((slot) => {
      const worn = hero.equips.find((piece) => slotOf(piece) === slot);
      const [best] = pieces()
        .filter((held) => slotOf(gearIn(held)) === slot)
        .sort((a, b) => scoreOf(gearIn(b)) - scoreOf(gearIn(a)));
      return best && scoreOf(gearIn(best)) > (worn ? scoreOf(worn) : 0) ? best.id : [];
    });
    if (better.length) me.ask(EquipSynCmd.REQ_TAKE_ALL, { i64EquipId: better, cardonlyid: hero.cardonlyid });
  }
  if (me.isOpen(FunID.SYSTHESISE))
    for (const equippos of NORMAL_SLOTS)
      if (batchOf(recipesOf(equippos), (id) => countOf(player, id)).made)
        me.ask(EquipSynCmd.REQ_MERAGE_EQUIP, { isbatch: true, equippos });
  const surplus = pieces()
    .sort((a, b) => scoreOf(gearIn(a)) - scoreOf(gearIn(b)))
    .slice(0, Math.max(0, ROOM - freeCells(player)));
  if (surplus.length)
    me.ask(BagCmd.REQ_MELT_EQUIP, { itemonyids: surplus.map(({ id, count }) => ({ key: Number(id), val: count })) });
}

/** What he buys for the earnings of arenas, towers and guilds, the dearest wish first. Only wicks are worth diamonds to him. */
const WISHES = [300003, 310006, 320002, 320001, 330003, 300001];
const [WICK] = WISHES;

export function shop(me: Regular): void {
  me.ask(ShopCmd.REQ_SHOP_LOG, { is_all: true });
  const { types, shops } = me.knows(ShopCmd.MSG_SHOP_LOG)!;
  const offers = types.flatMap((type, i) =>
    shops[i]!.items.flatMap(({ goods_id }, site) => {
      const ware = waresOf(type).find(({ id }) => id === goods_id);
      return ware ? [{ type, site, ware }] : [];
    }),
  );
  for (const wish of WISHES)
    for (const { type, site, ware } of offers)
      if (ware.itemID === wish && (wish === WICK || ware.moneyType !== Coin.YB))
        for (
          let i = 0;
          i < 10 &&
          countOf(me.player, ware.moneyType) >= ware.price &&
          me.pays(ShopCmd.REQ_BUY_ITEM, { type, site, times: 1 });
          i++
        );
}
