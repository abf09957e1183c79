import type { Draft } from './columns.ts';
import type { ItemTpl } from './ItemTpl.ts';
import { readItemTemplate } from './readItemTemplate.ts';
import { TplTable } from './TplTable.ts';
import { splitAsInt } from './textLists.ts';

/** So many of an item, or of a currency by its type. */
export interface Amount {
  dwBaseId: number;
  dwCount: number;
}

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

/** The items of a text such as "1001_5|1002_1", each with the fields of `extra` if there are any. */
export function splitAsItems(text: string, listSep = '|', pairSep = '_', extra?: object): TableItem[] {
  return entriesOf(text, listSep).map((entry) => splitAsItem(entry, pairSep, extra));
}

/** The item of a text such as "1001_5". */
export function splitAsItem(text: string, pairSep = '_', extra?: object): TableItem {
  const tplArgs = splitAsInt(text, pairSep);
  const item = { dwBaseId: tplArgs[0]!, dwCount: tplArgs[1]!, tplArgs, ...extra };
  readItemTemplate(item);
  return item as TableItem;
}

/** A text that may name items and currencies, such as "6_100|320001_2": without their rows. */
export const splitAsAmounts = (text: string): Amount[] =>
  entriesOf(text).map((entry) => {
    const [dwBaseId = 0, dwCount = 0] = splitAsInt(entry);
    return { dwBaseId, dwCount };
  });

/** Each thing once, where it first stood, with all that there is of it. */
export function eachOnce(amounts: readonly Readonly<Amount>[]): Amount[] {
  const counts = new Map<number, number>();
  for (const { dwBaseId, dwCount } of amounts) counts.set(dwBaseId, (counts.get(dwBaseId) ?? 0) + dwCount);
  return [...counts].map(([dwBaseId, dwCount]) => ({ dwBaseId, dwCount }));
}

/** The skills of a text such as "210101_1|210102_3", without their rows. */
export const splitAsSkills = (text: string): Pick<TableSkill, 'dwBaseId' | 'dwLevel'>[] =>
  splitAsAmounts(text).map(({ dwBaseId, dwCount: dwLevel }) => ({ dwBaseId, dwLevel }));

export function entriesOf(text: string, listSep = '|'): string[] {
  return !text || text === '0' || text === '0_0' ? [] : text.split(listSep);
}

/** The skill of a text such as "210101_1", its id and its level; none for the id 0. */
export function splitAsSkill(text: string, pairSep = '_'): TableSkill | null {
  const [dwBaseId, dwLevel] = splitAsInt(text, pairSep) as [number, number];
  if (!dwBaseId) return null;
  const skill = { dwBaseId, dwLevel };
  readSkillTemplate(skill);
  return skill as TableSkill;
}

export function readSkillTemplate(skill: Partial<TableSkill> & Pick<TableSkill, 'dwBaseId' | 'dwLevel'>): void {
  const { dwBaseId, dwLevel } = skill;
  const row = (TplTable.getTbl('mydb_skillinfo_tbl').get(dwBaseId) as Record<number, Draft> | null)?.[dwLevel];
  if (!row) throw new Error(`技能表中找不到id:${dwBaseId}等级:${dwLevel}的技能。`);
  skill.baseInfo = row;
  skill.templateInfo = row;
}
