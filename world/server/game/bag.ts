import type { Id } from '#game/kyr/netconnection/Id';
import { ItemType } from '#game/resource/pattern/ItemKind';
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
  reward,
  times,
} from './kit/index.ts';

declare module './kit/deeds.ts' {
  interface Deeds {
    usedItem: Plain;
  }
}

/** What lies in one cell. */
interface Held {
  id: Id;
  base: number;
  count: number;
}

const BAG = 1;
const CELLS = 200;
const MOST_CELLS = 500;

/** What a new player sets out with. */
const START = '320001_10|320003_5|300001_20|300007_30|330001_10|330004_3|310013_1|310001_5|110010_1|110011_1';

/** What is in the things that are used up. */
const CONTENTS: Record<number, Goods> = {
  330001: [Coin.CARD_EXP, 500],
  330002: [Coin.CARD_EXP, 2000],
  330003: [Coin.CARD_EXP, 10_000],
  330004: [Coin.GOLD, 5000],
  330005: [Coin.GOLD, 20_000],
  330006: [Coin.GOLD, 120_000],
  330009: [Coin.ENERGY, 50],
};

/** `next` is the id of whatever next takes a cell. */
export const bagOf = kept('bag', () => ({ items: [] as Held[], next: 1, cells: CELLS }));

const heldOf = (player: Player, base: number) => bagOf(player).items.filter((held) => held.base === base);
/** Equipment lies by itself, piece by piece; of anything else there is one heap. */
const liesAlone = (base: number) => items.row(base).overlapCount === 1;
const messageOf = ({ id, base, count }: Held) => ({ i64ItemID: id, dwBaseID: base, dwCount: count });

function cellsFor(player: Player, { itemid, itemcount }: Lot): number {
  if (liesAlone(itemid)) return itemcount;
  return heldOf(player, itemid).length ? 0 : 1;
}

function change(player: Player, held: Held, by: number): void {
  const bag = bagOf(player);
  held.count += by;
  if (held.count) {
    player.send('3.2', { item: messageOf(held) });
  } else {
    bag.items.splice(bag.items.indexOf(held), 1);
    player.send('3.1', { i64Id: held.id });
  }
}

function newCell(player: Player, base: number): Held {
  const bag = bagOf(player);
  const held = { id: bag.next++, base, count: 0 };
  bag.items.push(held);
  return held;
}

/** A box holds some material that is as rare as itself. */
function openBoxes({ chance }: Player, box: number, count: number): Goods {
  const { type, quality } = items.row(box);
  need(type === ItemType.BOX);
  const materials = items.all.filter((row) => row.type === ItemType.MATERIAL && row.quality === quality);
  return Array.from({ length: count }, (): Goods => [chance.pick(materials).id, chance.between(1, 5)]);
}

/** Uses things up, and gives what was in them. */
function use(player: Player, id: Id, count: number): void {
  const { base } = need(bagOf(player).items.find((held) => held.id === id));
  needCount(count, items.row(base).maxCnt4Batch || 1);
  const contents = CONTENTS[base] ? times(CONTENTS[base], count) : openBoxes(player, base, count);
  pay(player, [base, count]);
  reward(player, contents);
  did(player, 'usedItem', { of: base, count });
}

/** An item that a developer has typed, in a number that the bag and the mail can take. */
export function wished(id: number, count: number): Goods {
  need(items.get(id));
  needCount(count, liesAlone(id) ? MOST_CELLS : items.row(id).overlapCount);
  return [id, count];
}

/** Keeps every item that no other feature takes into its care. */
export const bag: Feature = {
  begin: (player) => give(player, START),
  enter(player) {
    const { items, cells } = bagOf(player);
    player.send('3.14', { btBagType: BAG, btBagCount: cells, maxcount: MOST_CELLS, buyCount: cells - CELLS });
    player.send('3.3', { btOpenCount: cells, items: items.map(messageOf) });
  },

  requests: {
    '2.21'(player, { i64id }) {
      use(player, i64id, 1);
      player.send('3.15');
    },
    '3.26': (player, { nItemID, nItemNum }) => use(player, nItemID, nItemNum),
  },

  keeper: {
    keeps: (id) => !Coin.isCoin(id),
    count: (player, base) => heldOf(player, base).reduce((sum, { count }) => sum + count, 0),
    fits(player, lots) {
      const { items, cells } = bagOf(player);
      return lots.reduce((sum, lot) => sum + cellsFor(player, lot), 0) <= Math.max(0, cells - items.length);
    },
    add(player, base, count) {
      if (liesAlone(base)) for (let i = 0; i < count; i++) change(player, newCell(player, base), 1);
      else change(player, heldOf(player, base)[0] ?? newCell(player, base), count);
    },
    remove(player, base, count) {
      if (liesAlone(base)) for (const held of heldOf(player, base).slice(0, count)) change(player, held, -1);
      else change(player, heldOf(player, base)[0]!, -count);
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
    bagOf(player).cells = MOST_CELLS;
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
