import type { Id } from '#game/kyr/netconnection/Id';
import { numberOf, tableOf } from '../tables.ts';
import type { Feature } from './Feature.ts';
import type { Player } from './Player.ts';
import { earn } from './role.ts';

interface Held {
  id: Id;
  base: number;
  count: number;
}

interface Bag {
  items: Held[];
  /** The number of the next item that lies by itself. */
  next: number;
  cells: number;
}

const BAG = 1;
const CELLS = 200;
const MOST_CELLS = 500;

const EQUIPMENT = 1;
const BOX = 8;
const MATERIAL = 9;

/** What a new player sets out with. */
const START: [base: number, count: number][] = [
  [320001, 10],
  [320003, 5],
  [300001, 20],
  [300007, 30],
  [330001, 10],
  [330004, 3],
  [310013, 1],
  [310001, 5],
  [110010, 1],
  [110011, 1],
];
/** What is in the things that are used up: the item, and how much of which currency it gives. */
const CONTENTS: Record<number, [type: number, amount: number]> = {
  330001: [8, 500],
  330002: [8, 2000],
  330003: [8, 10_000],
  330004: [1, 5000],
  330005: [1, 20_000],
  330006: [1, 120_000],
  330009: [41, 50],
};

const typeOf = (base: number) => numberOf('mydb_item_base_tbl_utf8', base, '类型');

export const bagOf = (player: Player): Bag =>
  player.state('bag', () => {
    const bag: Bag = { items: [], next: 1, cells: CELLS };
    for (const [base, count] of START) put(bag, base, count);
    return bag;
  });

/** Gives the stacks that have changed. Equipment lies by itself, piece by piece. */
function put(bag: Bag, base: number, count: number): Held[] {
  const stack = bag.items.find((item) => item.base === base);
  if (stack && typeOf(base) !== EQUIPMENT) {
    stack.count += count;
    return [stack];
  }
  const pieces = typeOf(base) === EQUIPMENT ? Array.from({ length: count }, () => 1) : [count];
  const added = pieces.map((size) => ({ id: bag.next++, base, count: size }));
  bag.items.push(...added);
  return added;
}

const messageOf = ({ id, base, count }: Held) => ({ i64ItemID: id, dwBaseID: base, dwCount: count });

export function countOf(player: Player, base: number): number {
  return bagOf(player)
    .items.filter((item) => item.base === base)
    .reduce((sum, { count }) => sum + count, 0);
}

/** Gives a player items, or the currency that an item stands for: `give(player, 701003, 500)` gives 500 gold. */
export function give(player: Player, base: number, count = 1): void {
  const coin = [...tableOf('mydb_ziyuanmeiju_tbl').values()].find((row) => Number(row.对应物品) === base);
  if (coin) earn(player, Number(coin.ID), count);
  else if (!typeOf(base)) throw new Error(`there is no item ${base}`);
  else for (const item of put(bagOf(player), base, count)) player.send('3.2', { item: messageOf(item) });
}

/** Takes the price of something. If there is too little, nothing is taken. */
export function take(player: Player, base: number, count = 1): boolean {
  if (countOf(player, base) < count) return false;
  let left = count;
  for (const item of bagOf(player).items.filter((one) => one.base === base)) {
    const part = Math.min(left, item.count);
    left -= part;
    if (part) takeFrom(player, item, part);
  }
  return true;
}

function takeFrom(player: Player, item: Held, count: number): void {
  const bag = bagOf(player);
  item.count -= count;
  if (item.count) {
    player.send('3.2', { item: messageOf(item) });
    return;
  }
  bag.items = bag.items.filter((one) => one !== item);
  player.send('3.1', { i64Id: item.id });
}

/** Uses things up, and gives what was in them. */
function use(player: Player, cmd: string, id: Id, count: number): void {
  const item = bagOf(player).items.find((one) => one.id === id);
  const type = item && typeOf(item.base);
  if (!item || !(count > 0 && count <= item.count) || !(CONTENTS[item.base] || type === BOX)) {
    player.result(cmd, 1);
    return;
  }
  takeFrom(player, item, count);
  const content = CONTENTS[item.base];
  if (content) earn(player, content[0], content[1] * count);
  else for (let box = 0; box < count; box++) give(player, ...lotOf(item.base));
  if (cmd === '2.21') player.send('3.15');
}

/** A box holds some material that is as rare as itself. */
function lotOf(box: number): [base: number, count: number] {
  const quality = numberOf('mydb_item_base_tbl_utf8', box, '道具品质');
  const lots = [...tableOf('mydb_item_base_tbl_utf8').values()].filter(
    (row) => Number(row.类型) === MATERIAL && Number(row.道具品质) === quality,
  );
  const lot = lots[Math.floor(Math.random() * lots.length)]!;
  return [Number(lot.物品编号), 1 + Math.floor(Math.random() * 5)];
}

export const bag: Feature = {
  enter(player) {
    const { items, cells } = bagOf(player);
    player.send('3.14', { btBagType: BAG, btBagCount: cells, maxcount: MOST_CELLS, buyCount: cells - CELLS });
    player.send('3.3', { btOpenCount: cells, items: items.map(messageOf) });
  },
  requests: {
    '2.21': (player, { i64id }) => use(player, '2.21', i64id, 1),
    '3.26': (player, { nItemID, nItemNum }) => use(player, '3.26', nItemID, nItemNum),
  },
};
