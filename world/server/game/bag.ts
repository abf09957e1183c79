import { type Growth, growthOf, isGlory } from '#features/equip/gearRules';
import type { Id } from '#game/kyr/netconnection/Id';
import { ItemType } from '#game/resource/pattern/ItemKind';
import { ItemNotice } from '#gamePlay/proxys/logicImpl/ItemNotice';
import {
  Coin,
  did,
  type Feature,
  type Goods,
  give,
  items,
  kept,
  type Lot,
  need,
  needCount,
  type Player,
  pay,
} from './kit/index.ts';

/** What lies in one cell. */
export interface Held {
  id: Id;
  base: number;
  count: number;
  /** When it spoils. */
  endtime?: number;
  /** How far a piece of equipment was raised. */
  grown?: Partial<Growth>;
}

const BAG = 1;
/** Nobody can get more, so it has to last somebody who hoards his equipment for weeks. */
const CELLS = 500;

/** What a new player sets out with. */
const START = '320001_10|320003_5|300001_20|300007_30|330001_10|330004_3|310013_1|310001_5|110010_1|110011_1';

/** `next` is the id of whatever next takes a cell. */
export const bagOf = kept('bag', () => ({ items: [] as Held[], next: 1 }));

export const freeCells = (player: Player): number => Math.max(0, CELLS - bagOf(player).items.length);
export const heldById = (player: Player, id: Id) => bagOf(player).items.find((held) => held.id === id);
export const heldOf = (player: Player, base: number) => bagOf(player).items.filter((held) => held.base === base);
/** Equipment lies by itself, piece by piece; of anything else there is one heap, or one for each time at which it spoils. */
const liesAlone = (base: number) => items.row(base).overlapCount === 1;
const messageOf = ({ id, base, count, endtime, grown }: Held) => ({
  i64ItemID: id,
  dwBaseID: base,
  dwCount: count,
  endtime,
  ...grown,
});

function endtimeOf(player: Player, base: number): number | undefined {
  const { expireTime } = items.row(base);
  return expireTime ? player.now + expireTime : undefined;
}

const heapFor = (player: Player, base: number) =>
  heldOf(player, base).find(({ endtime }) => endtime === endtimeOf(player, base));

function cellsFor(player: Player, { itemid, itemcount }: Lot): number {
  if (liesAlone(itemid)) return itemcount;
  return heapFor(player, itemid) ? 0 : 1;
}

export const tellCell = (player: Player, held: Held) => player.send(ItemNotice.ITEM_UPDATE, { item: messageOf(held) });

function change(player: Player, held: Held, by: number, quietly = false): void {
  const bag = bagOf(player);
  held.count += by;
  if (held.count) {
    tellCell(player, held);
  } else {
    bag.items.splice(bag.items.indexOf(held), 1);
    if (!quietly) player.send(ItemNotice.ITEM_DELETE, { i64Id: held.id });
  }
}

function newCell(player: Player, base: number): Held {
  const bag = bagOf(player);
  const endtime = endtimeOf(player, base);
  const held: Held = { id: bag.next++, base, count: 0, ...(endtime && { endtime }) };
  if (isGlory({ dwBaseID: base })) held.grown = growthOf({ dwBaseID: base });
  bag.items.push(held);
  return held;
}

/** Takes some out of one cell. Who does it `quietly` tells the client himself when the cell is empty. */
export function takeOut(player: Player, held: Held, count: number, { quietly = false } = {}): void {
  change(player, held, -count, quietly);
  did(player, 'paid', { of: held.base, count });
}

/** For what only moves, to a hero and back: it keeps its id, and is neither paid nor gained. */
export const removeCell = (player: Player, held: Held) => change(player, held, -held.count);

export function putIn(player: Player, held: Held): void {
  bagOf(player).items.push(held);
  tellCell(player, held);
}

/** An item that a developer has typed, in a number that the bag and the mail can take. */
export function wished(id: number, count: number): Goods {
  need(items.get(id));
  needCount(count, liesAlone(id) ? CELLS : items.row(id).overlapCount);
  return [id, count];
}

/** Keeps every item that no other feature takes into its care. */
export const bag: Feature = {
  begin: (player) => give(player, START),
  enter(player) {
    player.send(ItemNotice.BAG_SLOTS_CHANGE, {
      btBagType: BAG,
      btBagCount: CELLS,
      maxcount: CELLS,
      buyCount: 0,
    });
    player.send(ItemNotice.BAG_REFRESH, { btOpenCount: CELLS, items: bagOf(player).items.map(messageOf) });
  },

  keeper: {
    bag: '背包',
    keeps: (id) => !Coin.isCoin(id),
    heaps: (id) => !liesAlone(id),
    count: (player, base) => heldOf(player, base).reduce((sum, { count }) => sum + count, 0),
    fits(player, lots) {
      return lots.reduce((sum, lot) => sum + cellsFor(player, lot), 0) <= freeCells(player);
    },
    add(player, base, count) {
      if (liesAlone(base)) for (let i = 0; i < count; i++) change(player, newCell(player, base), 1);
      else change(player, heapFor(player, base) ?? newCell(player, base), count);
    },
    remove(player, base, count) {
      let left = count;
      for (const held of heldOf(player, base)) {
        const share = Math.min(left, held.count);
        if (share) change(player, held, -share);
        left -= share;
      }
    },
  },

  veteran(player) {
    const heaps: Record<number, number> = {
      [ItemType.SUPPLY]: 20,
      [ItemType.CHOICE]: 3,
      [ItemType.BOX]: 12,
      [ItemType.MATERIAL]: 5000,
      [ItemType.TICKET]: 150,
    };
    for (const { id, type } of items.all) give(player, [id, heaps[type] ?? 0]);
  },
  wishes: {
    '道具/获得道具': {
      hint: '道具编号 数量，例如 320001 10',
      grant: (player, id = 0, count = 1) => give(player, wished(id, count)),
    },
    '道具/失去道具': {
      hint: '道具编号 数量',
      grant: (player, id = 0, count = 1) => pay(player, wished(id, count)),
    },
  },
};
