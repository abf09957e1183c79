import { rewardsOfSacrifice } from '#features/card/temple/templeRules';
import { SummonCode, SummonParam } from '#features/summon/SummonCmd';
import { isCampWish, SummonType } from '#features/summon/SummonType';
import { bulkCount, coinPrice, itemPrice, type Price, priceOf, roomUnder } from '#features/summon/summonRules';
import type { pbQueryChouka } from '#game/kyr/netconnection/command';
import { freeCells } from '../bag.ts';
import { freePlaces, heroKinds, passThrough } from '../card/index.ts';
import { announce } from '../chat/announce.ts';
import {
  asItems,
  Coin,
  countOf,
  did,
  FunID,
  type Goods,
  give,
  isOpen,
  type Lot,
  need,
  needOpen,
  type Player,
  parameter,
  pay,
  times,
} from '../kit/index.ts';
import { vipOf } from '../role.ts';
import { privilegeOf, SPType } from '../vip/index.ts';
import { needOffered } from './events.ts';
import { drawFrom, drawTowards, heroOf, type Prize, poolOf, type Summon } from './pools.ts';
import { drawnToday, drawsOf, freeToday, paidToday, recordOf, tellDraws } from './records.ts';

declare module '../kit/deeds.ts' {
  interface Deeds {
    /** So many draws of a kind that brings heroes; `of` is the summon type. */
    summoned: Plain;
    /** So many draws of a kind that belongs to an event; `of` is the summon type. */
    drewInEvent: Plain;
  }
}

type Order = Pick<pbQueryChouka, 'counttype'> & Partial<pbQueryChouka>;

/** So many draws; without a price they are free. */
interface Deal {
  count: number;
  price?: Price;
}

const { ONE, TEN, CRAZY } = SummonType;
/** Up to this star heroes are given up as they come, for those who want that. */
const WEAK = 3;
/** From this rarity on the whole zone hears of a hero. */
const FAMOUS = 5;
const NEWS = 101;

const SHORT_OF: Readonly<Record<number, number>> = {
  [Coin.YB]: SummonCode.NO_DIAMONDS,
  [Coin.SHIP_POINT]: SummonCode.NO_FRIENDSHIP,
  [Coin.RECRUIT_POINT]: SummonCode.NO_POINTS,
};
const shortOf = ({ id }: Price) => SHORT_OF[id] ?? SummonCode.NO_ITEMS;

const bringsHeroes = (summon: Summon) => poolOf(summon).some(heroOf);

const roomFor = (player: Player, summon: Summon): number =>
  bringsHeroes(summon) ? freePlaces(player) : freeCells(player);

/** As many draws as the player can pay for and has room for, reckoned as his client does. */
function bulkDeal(player: Player, summon: Summon, { b_useitem, hadnum }: Order): Deal {
  const isOwn = summon.type === SummonType.ADVANCE;
  if (isOwn || isCampWish(summon.type)) {
    need(
      vipOf(player) >= parameter(SummonParam.BULK_VIP) || isOpen(player, FunID.CRAZY_SUMMON),
      SummonCode.VIP_TOO_LOW,
    );
  }
  const one = need(b_useitem ? itemPrice(summon) : coinPrice(summon), SummonCode.NO_ITEMS);
  const each = isOwn && !b_useitem ? parameter(SummonParam.BULK_PRICE) : one.amount;
  const held = countOf(player, one.id);
  need(hadnum === undefined || hadnum === held, SummonCode.OUT_OF_STEP);
  const count = bulkCount(
    held,
    each,
    parameter(SummonParam.LARGEST_BULK),
    roomFor(player, summon),
    roomUnder(summon.limitCnt, drawnToday.of(player, summon.dayType)),
    roomUnder(b_useitem ? 0 : summon.dayTime, paidToday.of(player, summon.countType)),
  );
  // where not even one can be made, the checks of that one say why
  return { count: count || 1, price: { id: one.id, amount: each * (count || 1) } };
}

function dealOf(player: Player, summon: Summon, order: Order): Deal {
  if (order.counttype === CRAZY) return bulkDeal(player, summon, order);
  need(order.counttype === ONE || order.counttype === TEN, SummonCode.FAILED);
  const count = order.counttype === TEN ? 10 : 1;
  const free = isCampWish(summon.type) ? privilegeOf(player, SPType.WISH_FREE_CNT) : summon.freeCnt;
  if (count === 1 && freeToday.of(player, summon.countType) < free) return { count };
  const item = itemPrice(summon);
  return { count, price: need(priceOf(summon, count, item ? countOf(player, item.id) : 0), SummonCode.FAILED) };
}

/** What a weak hero would bring on the altar; nothing for all else. */
function remainsOf(rate: Prize): Goods | undefined {
  const hero = heroOf(rate);
  if (!hero || hero.star > WEAK) return undefined;
  return rewardsOfSacrifice([hero.star]).map(({ type, value }): Goods => [type, value]);
}

function isFamous(rate: Prize): boolean {
  const hero = heroOf(rate);
  return hero !== undefined && heroKinds.row(hero.sign).tx >= FAMOUS;
}

/** Checks, pays, draws and gives. Returns what was drawn, as the result lists it. */
export function draw(player: Player, summon: Summon, order: Order) {
  const { type, countType, dayType, funcId } = summon;
  need(poolOf(summon).length > 0, SummonCode.NO_SUCH_KIND);
  if (funcId) needOpen(player, funcId, SummonCode.CLOSED);
  const target = summon.event ? needOffered(player, summon, order.herocardid) : undefined;
  const { count, price } = dealOf(player, summon, order);
  const isPaid = price !== undefined && Coin.isCoin(price.id);
  need(count <= roomUnder(summon.limitCnt, drawnToday.of(player, dayType)), SummonCode.CAP_REACHED);
  need(!isPaid || count <= roomUnder(summon.dayTime, paidToday.of(player, countType)), SummonCode.PAID_CAP_REACHED);
  if (bringsHeroes(summon)) need(count <= freePlaces(player), SummonCode.HEROES_FULL);
  else need(roomFor(player, summon) > 0, SummonCode.BAG_FULL);
  if (price) pay(player, [price.id, price.amount], shortOf(price));

  if (!price) freeToday.add(player, 1, countType);
  if (isPaid) paidToday.add(player, count, countType);
  if (dayType) drawnToday.add(player, count, dayType);
  const record = recordOf(player, countType);
  record.totalins += count;
  record.instime += count;
  record.heroid = order.herocardid ?? 0;
  const drawn: Prize[] = target
    ? drawTowards(target, summon, count, player.chance, record)
    : drawFrom(summon, count, player.chance, record, drawsOf(player).wishes[type]);

  const sacrifices = order.autosacrifice && isOpen(player, FunID.AUTOSACRIFICE);
  const lotOf = (rate: Prize): Lot => ({ itemid: rate.itemID, itemcount: rate.count });
  const remains = drawn.map((rate) => (sacrifices ? remainsOf(rate) : undefined));
  give(player, [
    drawn.map((rate, i) => remains[i] ?? lotOf(rate)),
    times([summon.getSrc, isPaid ? summon.getItem : []], count),
  ]);
  for (const [i, rate] of drawn.entries()) if (remains[i]) passThrough(player, heroOf(rate)!.id);
  tellDraws(player);
  if (bringsHeroes(summon)) did(player, 'summoned', { count, of: type });
  if (summon.event) did(player, 'drewInEvent', { count, of: type });
  const famous = drawn.filter(isFamous).map(({ itemID }) => itemID);
  for (const card of new Set(famous)) announce(player, NEWS, { numbers: [card] });

  // a hundred single cards would be too many to look at: listed is what he keeps, and it comes to rest on the best
  const kept = drawn.filter((_, i) => !remains[i]);
  const summed = () => asItems(kept.toSorted((a, b) => a.star - b.star).map(lotOf));
  const shown = order.counttype === CRAZY ? summed() : drawn.map(lotOf);
  shown.push(...asItems(remains.map((goods) => goods ?? [])));
  return { erritems: shown.map(({ itemid }) => itemid), deleteitems: shown.map(({ itemcount }) => itemcount) };
}
