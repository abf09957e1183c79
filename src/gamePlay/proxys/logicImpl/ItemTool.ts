import type { stBaseItemInfo } from '#game/kyr/netconnection/generated/messages';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { GetItemTpl } from '#game/resource/pattern/GetItemTpl';
import { entriesOf, splitAsItem, splitAsItems, splitAsSkill, type TableItem } from '#game/resource/pattern/itemLists';
import { splitAsInt } from '#game/resource/pattern/textLists';
import type { Item } from './Item.ts';
import { QueryTools } from './QueryTools.ts';

/** Makes something else of an entry than an item. */
type Mapper<Result> = (id: number, count: number) => Result;

/** A way, and what it is taken for. */
export type WayToItem = GetItemTpl & { itemId: number };

const isNone = (text: string) => !text || text === '0';

/** Reads items out of tables and messages, and answers for them. */
export class ItemTool {
  /** The items of a text such as "1001_5|1002_1", in its order; nothing is merged. */
  static splitAsItems(text: string, listSep?: string, pairSep?: string, mapper?: null, extra?: object): TableItem[];
  static splitAsItems<T>(text: string, listSep: string, pairSep: string, mapper: Mapper<T>): T[];
  static splitAsItems<T>(text: string, listSep = '|', pairSep = '_', mapper?: Mapper<T> | null, extra?: object) {
    if (!mapper) return splitAsItems(text, listSep, pairSep, extra);
    return entriesOf(text, listSep).map((entry) => {
      const [id, count] = splitAsInt(entry, pairSep) as [number, number];
      return mapper(id, count);
    });
  }

  /** The item of a text such as "1001_5", or what a mapper makes of it. Either way it has to be in the table. */
  static splitAsItem(text: string, pairSep?: string): TableItem;
  static splitAsItem<T>(text: string, pairSep: string, mapper: Mapper<T>): T;
  static splitAsItem<T>(text: string, pairSep = '_', mapper?: Mapper<T>) {
    const item = splitAsItem(text, pairSep);
    return mapper ? mapper(item.dwBaseId, item.dwCount) : item;
  }

  static splitAsSkill = splitAsSkill;

  /** Makes what the server sent into items where it stands. */
  static srv2Client(records: (stBaseItemInfo | Item)[]): Item[] {
    records.forEach((record, i) => {
      if (!('baseInfo' in record)) records[i] = itemOf(record as stBaseItemInfo);
    });
    return records as Item[];
  }

  static querySrvItems(records: readonly stBaseItemInfo[]): Item[] {
    return records.map(itemOf);
  }

  /** Where more of it can be had. */
  static getAccessList({ dwBaseId, baseInfo }: Item): WayToItem[] {
    const { getWay } = baseInfo!;
    if (isNone(getWay)) return [];
    const ways = getWay.split('_').flatMap((id) => GetItemTpl.get(id) ?? []);
    return ways.map((way) => ({ ...way, itemId: dwBaseId }));
  }

  static isAmong(itemId: number, items: readonly Item[]): boolean {
    return items.some(({ dwBaseId }) => dwBaseId === itemId);
  }

  static canExpire({ baseInfo }: Item): boolean {
    return baseInfo !== undefined && (baseInfo.expireTime > 0 || !isNone(baseInfo.recycle));
  }

  static expired(item: Item): boolean {
    const { endtime = 0 } = item;
    return endtime > 0 && serverTime() >= endtime && ItemTool.canExpire(item);
  }

  /** One list of two, with each item once. */
  static combineItems(listA: readonly Item[], listB: readonly Item[]): Item[] {
    const all = new Map<number, Item>();
    for (const item of [...listA, ...listB]) {
      const { dwCount = 0 } = all.get(item.dwBaseId) ?? {};
      all.set(item.dwBaseId, { ...item, dwCount: dwCount + (item.dwCount ?? 0) });
    }
    return [...all.values()];
  }
}

function itemOf({ itemid, itemcount }: stBaseItemInfo): Item {
  const item: Item = { dwBaseId: itemid, dwCount: itemcount };
  QueryTools.readItemTemplate(item);
  return item;
}
