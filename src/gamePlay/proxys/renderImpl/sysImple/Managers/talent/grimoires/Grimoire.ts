import type { stMagicBook } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { GrimoiresTpl } from '#game/resource/pattern/GrimoiresTpl';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { itemOf } from '../../card/backItems.ts';
import type { FateGridTpl } from '../../fate/tpl/FateGridTpl.ts';

/** A grimoire as an item. One that is only shown has no `onlyid` above 0. */
export interface Grimoire extends Item, stMagicBook {
  grimoiresTpl: GrimoiresTpl;
  /** Who wears it, and where. */
  cardonlyid?: number;
  cardpos?: number;
}

/** One of a hero's slots. */
export interface GrimoireSlot {
  lock: boolean;
  itemObj?: Grimoire;
  pos: number;
  gridTpl: FateGridTpl;
  curCardOnlyId?: Id;
}

export const NOBODYS = -999999;
const KindName = { FIRST: 2026, OTHER: 2027 } as const;

export function initGrimoires(book: stMagicBook, place?: Pick<Grimoire, 'cardonlyid' | 'cardpos'>): Grimoire {
  const item = itemOf(book.itemid, 1, { lev: book.lv, level: book.lv, notInBag: true });
  return { ...item, ...book, ...place, grimoiresTpl: item.grimoiresTpl! };
}

export const kindNameOf = (type: number): string => StrTools.toStr(type ? KindName.OTHER : KindName.FIRST);
