import type { ItemTpl } from './ItemTpl.ts';
import type { Draft } from './TplBase.ts';
import { TplTable } from './TplTable.ts';
import { splitAsInt } from './textLists.ts';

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

/** The items of a text such as "1001_5|1002_1". */
export function splitAsItems(text: string, listSep = '|', pairSep = '_'): TableItem[] {
  if (!text || text === '0' || text === '0_0') return [];
  return text.split(listSep).map((part) => splitAsItem(part, pairSep));
}

/** The item of a text such as "1001_5". */
export function splitAsItem(text: string, pairSep = '_'): TableItem {
  const tplArgs = splitAsInt(text, pairSep);
  const [dwBaseId, dwCount] = tplArgs as [number, number];
  const row = TplTable.getTbl<ItemTpl>('mydb_item_base_tbl_utf8').getTplInfo(dwBaseId);
  if (!row) throw new Error(`物品表中找不到id:${dwBaseId}的物品。`);
  return { dwBaseId, dwCount, tplArgs, baseInfo: row, templateInfo: row };
}

/** The skill of a text such as "210101_1", its id and its level; none for the id 0. */
export function splitAsSkill(text: string, pairSep = '_'): TableSkill | null {
  const [dwBaseId, dwLevel] = splitAsInt(text, pairSep) as [number, number];
  if (!dwBaseId) return null;
  const row = TplTable.getTbl<Record<number, Draft>>('mydb_skillinfo_tbl').getTplInfo(dwBaseId)?.[dwLevel];
  if (!row) throw new Error(`技能表中找不到id:${dwBaseId}等级:${dwLevel}的技能。`);
  return { dwBaseId, dwLevel, baseInfo: row, templateInfo: row };
}
