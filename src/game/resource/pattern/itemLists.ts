import type { ItemTpl } from './ItemTpl.ts';
import type { Draft } from './TplBase.ts';
import { TplTable } from './TplTable.ts';

/** An item that a table names as a reward, a price or a content. */
export interface TableItem {
  dwBaseId: number;
  dwCount: number;
  /** All numbers of its entry, the id and the count among them. */
  tplArgs: number[];
  baseInfo: ItemTpl;
  templateInfo: ItemTpl;
}

export interface TableSkill {
  dwBaseId: number;
  dwLevel: number;
  baseInfo: Draft;
  templateInfo: Draft;
}

type Mapper<T> = (id: number, count: number) => T;

const integers = (text: string, separator: string) => text.split(separator).map((field) => Number.parseInt(field, 10));

/** The items of a text such as "1001_5|1002_1". `extra`: fields that every item gets. */
export function splitAsItems(
  text: string,
  listSep?: string,
  pairSep?: string,
  mapper?: null,
  extra?: object,
): TableItem[];
export function splitAsItems<T>(text: string, listSep: string, pairSep: string, mapper: Mapper<T>): T[];
export function splitAsItems<T>(text: string, listSep = '|', pairSep = '_', mapper?: Mapper<T> | null, extra?: object) {
  if (!text || text === '0' || text === '0_0') return [];
  return text.split(listSep).map((part) => {
    if (!mapper) return Object.assign(splitAsItem(part, pairSep), extra);
    const [id, count] = integers(part, pairSep);
    return mapper(id!, count!);
  });
}

/** The item of a text such as "1001_5". */
export function splitAsItem(text: string, pairSep = '_'): TableItem {
  const tplArgs = integers(text, pairSep);
  const [dwBaseId, dwCount] = tplArgs as [number, number];
  const row = TplTable.getTbl<ItemTpl>('mydb_item_base_tbl_utf8').getTplInfo(dwBaseId);
  if (!row) throw new Error(`物品表中找不到id:${dwBaseId}的物品。`);
  return { dwBaseId, dwCount, tplArgs, baseInfo: row, templateInfo: row };
}

/** The skill of a text such as "210101_1", its id and its level; none for the id 0. */
export function splitAsSkill(text: string, pairSep = '_'): TableSkill | null {
  const [dwBaseId, dwLevel] = integers(text, pairSep) as [number, number];
  if (!dwBaseId) return null;
  const row = TplTable.getTbl<Record<number, Draft>>('mydb_skillinfo_tbl').getTplInfo(dwBaseId)?.[dwLevel];
  if (!row) throw new Error(`技能表中找不到id:${dwBaseId}等级:${dwLevel}的技能。`);
  return { dwBaseId, dwLevel, baseInfo: row, templateInfo: row };
}
