import type { stMagicBook } from '#game/kyr/netconnection/command';
import { GrimoiresTpl } from '#game/resource/pattern/GrimoiresTpl';
import { onceFor } from '#game/resource/pattern/onceFor';
import { AttrDisType } from '#gamePlay/proxys/logicImpl/AttrType';
import type { Skill, Way } from '../../card/strength/Way.ts';
import type { FateGridTpl } from '../../fate/tpl/FateGridTpl.ts';
import { GrimoiresCode } from './GrimoiresCmd.ts';

/** An empty slot is one without a record, or with one of zeros. */
export const isBook = (book?: stMagicBook): book is stMagicBook => Boolean(book?.onlyid && book.itemid && book.lv);

export const bookRow = (id: number, level: number): GrimoiresTpl | undefined => GrimoiresTpl.peek(id)?.[level];

/** From the lowest level. */
export const bookRows = (id: number): GrimoiresTpl[] => Object.values(GrimoiresTpl.peek(id) ?? {});

const topsOf = onceFor((grimoires: typeof GrimoiresTpl.all): readonly GrimoiresTpl[] =>
  grimoires.map((levels) => Object.values(levels).at(-1)!).sort((a, b) => a.type - b.type || a.id - b.id),
);

/** Every grimoire at its highest level, by kind. */
export const topRows = () => topsOf(GrimoiresTpl.all);

export const skillsIn = (pairs: readonly (readonly number[])[]): Skill[] =>
  pairs[0]?.[0] ? pairs.map(([dwBaseId = 0, dwLevel = 1]) => ({ dwBaseId, dwLevel })) : [];

/** The others of its id, whatever their level. */
export const copiesOf = <Book extends stMagicBook>(book: stMagicBook, bag: readonly Book[]): Book[] =>
  bag.filter(({ itemid, onlyid }) => itemid === book.itemid && onlyid !== book.onlyid);

/** One that was raised has to be reset first. */
export const isConsumable = ({ lv }: stMagicBook): boolean => lv <= 1;

/** Whether there are copies enough for the next level, once those that were raised are reset. */
export function canLevelUp(book: stMagicBook, bag: readonly stMagicBook[]): boolean {
  const needed = bookRow(book.itemid, book.lv)?.costCnt ?? 0;
  return needed > 0 && copiesOf(book, bag).length >= needed;
}

/** The code with which a slot refuses a grimoire, beside those that the hero wears, or 0. */
export function wearObstacle({ itemid, lv }: stMagicBook, slot: FateGridTpl, worn: readonly stMagicBook[]): number {
  if (bookRow(itemid, lv)?.type !== slot.pos) return GrimoiresCode.WRONG_KIND;
  const hasOne = worn.some((book, i) => i !== slot.gid && isBook(book) && book.itemid === itemid);
  return hasOne ? GrimoiresCode.ALREADY_WORN : GrimoiresCode.DONE;
}

const rowsOf = (books: readonly stMagicBook[]) =>
  books.filter(isBook).flatMap(({ itemid, lv }) => bookRow(itemid, lv) ?? []);

export const grimoireBonus: Way = {
  name: '魔典',
  kind: AttrDisType.CARD_INS,
  attrs: ({ book }) => rowsOf(book).flatMap(({ attr }) => attr),
  skills: ({ book }) => rowsOf(book).flatMap(({ skill1 }) => skillsIn(skill1)),
};
