/*
 * Keeps the grimoires of each player and lets heroes wear, level and reset them. A book lies
 * either in the player's bag or in the `book` array of the hero who wears it, where the index is
 * the slot. A request is looked up in OPERATIONS, and the function found there returns the code
 * for the answer. Equipping, taking off and the clearing of closed slots go through putInto, which
 * moves books between slot and bag, while strip empties whole heroes at once. The client gets the
 * bag as a whole through tell, not as differences.
 */
import { toHero } from '#features/card/strength/Hero';
import { isSlotOpen, SlotSystem, slotRows } from '#features/fate/heroSlots';
import type { FateGridTpl } from '#features/fate/tpl/FateGridTpl';
import { GrimoiresCode as Code, GrimoiresCmd } from '#features/talent/grimoires/GrimoiresCmd';
import {
  bookRow,
  copiesOf,
  isBook,
  isConsumable,
  topRows,
  wearObstacle,
} from '#features/talent/grimoires/grimoireRules';
import type { pbMagicBookOperate, stMagicBook } from '#game/kyr/netconnection/command';
import { ItemType } from '#game/resource/pattern/ItemKind';
import { bestHeroesOf, changeHero, type HeldHero, heroesOf, needHero } from '../card/index.ts';
import {
  did,
  FAILED,
  type Feature,
  FunID,
  give,
  isOpen,
  items,
  kept,
  type Lot,
  need,
  type Player,
  refuse,
  reward,
} from '../kit/index.ts';

/**
 * Adds the deed to the shared interface, so that the call of did in levelUp is typed.
 */
declare module '../kit/deeds.ts' {
  interface Deeds {
    /** `of` is the grimoire's item. */
    levelledGrimoire: Plain;
  }
}

type Request = pbMagicBookOperate;

/**
 * One shared object fills every empty slot, so it must not be changed in place.
 */
const EMPTY: stMagicBook = { onlyid: 0, itemid: 0, lv: 0 };
/** From this level on residents have one. */
const RESIDENTS_FROM = 96;

/** Those that no hero wears. */
const bagOf = kept('grimoires', () => ({ books: [] as stMagicBook[], next: 1 }));

function tell(player: Player): void {
  const { books, next } = bagOf(player);
  player.send(GrimoiresCmd.MSG_GRIMOIRES_BAG, { book: books, idcreator: next });
}

/**
 * Ids count up for each player and start at 1, which leaves 0 free to mean no book in a request.
 */
const newBook = (player: Player, itemid: number, lv = 1): stMagicBook => ({ onlyid: bagOf(player).next++, itemid, lv });

/**
 * Compares objects, not ids. A book that isn't in the bag is passed over, which putInto relies on
 * for EMPTY and for books just made.
 */
function takeOut(player: Player, taken: readonly stMagicBook[]): void {
  const bag = bagOf(player);
  bag.books = bag.books.filter((book) => !taken.includes(book));
}

const needInBag = (player: Player, id: number, code: number) =>
  need(
    bagOf(player).books.find(({ onlyid }) => onlyid === id),
    code,
  );

/** A worn one is named by its slot. */
function needBook(player: Player, { onlyid, cardonlyid, cardpos }: Request): { book: stMagicBook; hero?: HeldHero } {
  // Without a hero the book is sought in the bag. Either way the stored object itself is returned,
  // so callers change it in place.
  if (!cardonlyid) return { book: needInBag(player, onlyid, Code.NO_SUCH_BOOK) };
  const hero = needHero(player, cardonlyid, Code.NO_SUCH_HERO);
  need(isBook(hero.book[cardpos]), Code.NO_SUCH_BOOK);
  return { book: hero.book[cardpos]!, hero };
}

function levelUp(player: Player, request: Request): number {
  const { book, hero } = needBook(player, request);
  const { costCnt } = bookRow(book.itemid, book.lv)!;
  need(costCnt && bookRow(book.itemid, book.lv + 1), Code.AT_THE_TOP);
  // Fodder comes from the bag alone, so a copy that some hero wears can't be used up.
  const fodder = copiesOf(book, bagOf(player).books).filter(
    (copy) => isConsumable(copy) && request.costonlyid.includes(copy.onlyid),
  );
  // Both lengths are needed. At a cost of 2, the ids 7, 7 find one copy and fail the first test;
  // 7, 8 and an unknown 99 find two but fail the second.
  need(fodder.length === costCnt && request.costonlyid.length === costCnt, Code.COPIES_SHORT);
  takeOut(player, fodder);
  book.lv++;
  // No new fields are passed, as the level was already changed in the hero's own book.
  if (hero) changeHero(player, hero);
  tell(player);
  did(player, 'levelledGrimoire', { of: book.itemid });
  return Code.LEVELLED;
}

function reset(player: Player, request: Request): number {
  const { book, hero } = needBook(player, request);
  // Read before the level is set to 1, because what comes back depends on the level reached. A
  // level whose row returns nothing can't be reset.
  const { resetItem } = bookRow(book.itemid, book.lv)!;
  need(resetItem.length);
  book.lv = 1;
  if (hero) changeHero(player, hero);
  reward(player, resetItem);
  tell(player);
  return Code.DONE;
}

/** What was in the slot goes into the bag. */
function putInto(player: Player, hero: HeldHero, pos: number, book = EMPTY): void {
  // Filled up to the full number of slots, since hero.book may be shorter, for example empty after
  // strip, and `with` throws on an index beyond the end.
  const worn = slotRows(SlotSystem.GRIMOIRE).map((_, slot) => hero.book[slot] ?? EMPTY);
  takeOut(player, [book]);
  if (isBook(worn[pos])) bagOf(player).books.push(worn[pos]);
  changeHero(player, hero, { book: worn.with(pos, book) });
  tell(player);
}

function equip(player: Player, { onlyid, cardonlyid, cardpos }: Request): number {
  const hero = needHero(player, cardonlyid, Code.NO_SUCH_HERO);
  const slot = need(slotRows(SlotSystem.GRIMOIRE)[cardpos], Code.NO_SUCH_SLOT);
  // An onlyid of 0 means taking off: book stays undefined, and putInto then falls back to EMPTY.
  const book = onlyid ? needInBag(player, onlyid, Code.NO_SUCH_BOOK) : undefined;
  if (book) {
    need(isOpen(player, FunID.GRIMOIRES) && isSlotOpen(slot, toHero(hero)), Code.SLOT_CLOSED);
    // The obstacle is itself the code to refuse with, and falsy when the book may be worn.
    const obstacle = wearObstacle(book, slot, hero.book);
    need(!obstacle, obstacle);
  } else need(isBook(hero.book[cardpos]), Code.NO_SUCH_BOOK);
  putInto(player, hero, cardpos, book);
  return Code.DONE;
}

/**
 * Reads the slot by gid, while putInto fills slots by their place in slotRows, so the two must
 * agree.
 */
const isShutFor = (hero: HeldHero, slot: FateGridTpl) => isBook(hero.book[slot.gid]) && !isSlotOpen(slot, toHero(hero));

/** The books whose slots would close if a hero were set back so, for the lists of what comes back. */
export const booksShed = (hero: HeldHero, after: Partial<HeldHero>): Lot[] =>
  slotRows(SlotSystem.GRIMOIRE)
    .filter((slot) => isShutFor({ ...hero, ...after }, slot))
    .map(({ gid }) => ({ itemid: hero.book[gid]!.itemid, itemcount: 1 }));

/** Puts all that these wear into the bag. */
function strip(player: Player, heroes: readonly HeldHero[]): stMagicBook[] {
  // splice(0) empties the hero's array in place, so stripping the same hero again finds nothing
  // and no book reaches the bag twice.
  const books = heroes.flatMap((hero) => hero.book.splice(0)).filter(isBook);
  bagOf(player).books.push(...books);
  if (books.length) tell(player);
  return books;
}

const OPERATIONS: Record<number, ((player: Player, request: Request) => number) | undefined> = {
  [GrimoiresCmd.GRIMOIRES_OPERATE_LVUP]: levelUp,
  [GrimoiresCmd.GRIMOIRES_OPERATE_RESET]: reset,
  [GrimoiresCmd.GRIMOIRES_OPERATE_EQUIP]: equip,
};

/** Books that a hero wears, and that grow by copies of themselves. */
export const grimoires: Feature = {
  after: ['bag', 'card'],
  enter: tell,

  requests: {
    [GrimoiresCmd.REQ_GRIMOIRES_OPERATE](player, request) {
      const operation = OPERATIONS[request.operate] ?? refuse(Code.FAILED);
      // The operation runs while the answer is being put together, so the bag that it tells
      // reaches the client's queue before the answer.
      player.send(GrimoiresCmd.RET_GRIMOIRES_OPERATE, { ...request, ret: operation(player, request) });
    },
  },
  refused: (player, code) =>
    player.send(GrimoiresCmd.RET_GRIMOIRES_OPERATE, { ret: code === FAILED ? Code.FAILED : code }),

  keeper: {
    keeps: (id) => items.get(id)?.type === ItemType.GRIMOIRES,
    add(player, id, count) {
      // Each piece becomes a book of level 1 with its own id, and the bag is told once after all
      // of them.
      for (let i = 0; i < count; i++) bagOf(player).books.push(newBook(player, id));
      tell(player);
    },
  },
  deeds: {
    heroReborn(player, { hero, returns }) {
      returns.items.push(...strip(player, [hero]).map(({ itemid }) => ({ itemid, itemcount: 1 })));
    },
    lostHeroes: (player, { heroes }) => strip(player, heroes),
    // a rollback, a transfer or leaving the crystal may have closed a slot, and a closed one can't be emptied by hand
    strengthChanged(player) {
      // Called without a book, putInto leaves the slot empty and returns what was worn to the bag.
      for (const hero of heroesOf(player).filter(({ book }) => book.some(isBook)))
        for (const slot of slotRows(SlotSystem.GRIMOIRE)) if (isShutFor(hero, slot)) putInto(player, hero, slot.gid);
    },
  },

  outfit(hero, { level }, chance) {
    const [slot] = slotRows(SlotSystem.GRIMOIRE);
    if (level < RESIDENTS_FROM || !isSlotOpen(slot, toHero(hero))) return;
    const { id } = chance.pick(topRows().filter(({ type }) => type === slot!.pos));
    // This book comes from no bag and no counter, so it borrows the hero's id.
    hero.book = [{ onlyid: hero.cardonlyid, itemid: id, lv: chance.between(1, 3) }];
  },

  veteran(player) {
    const [first, second] = topRows();
    // The better the book, the fewer copies: quality 4 gives 3, and from quality 6 on it is 1.
    for (const { id } of topRows()) give(player, [id, Math.max(1, 7 - items.row(id).quality)]);
    bagOf(player).books.push(newBook(player, second!.id, 3));
    for (const hero of bestHeroesOf(player, 3)) putInto(player, hero, 0, newBook(player, first!.id, 2));
  },
};
