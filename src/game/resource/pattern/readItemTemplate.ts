import type { TplType } from '../generated/TplType.ts';
import type { Draft } from './columns.ts';
import { ItemKind, ItemType } from './ItemKind.ts';
import type { ItemTpl } from './ItemTpl.ts';
import { TplTable } from './TplTable.ts';

/** An item before and after its rows have been read. */
export interface RawItem {
  dwBaseId: number;
  baseInfo?: ItemTpl;
  templateInfo?: ItemTpl;
}

/** The row that items of a kind have in a table of their own, at the level that the item itself names. */
interface KindRow {
  field: string;
  is(item: RawItem): boolean;
  table: TplType;
  level?: 'level' | 'lev';
}

const KINDS: readonly KindRow[] = [
  { field: 'equipInfo', is: ItemKind.isEquip, table: 'mydb_item_equip_tbl' },
  { field: 'fragTpl', is: ItemKind.isCardFragment, table: 'mydb_suipian_tbl' },
  { field: 'fragTpl', is: ItemKind.isGloryFragment, table: 'mydb_suipian_tbl' },
  { field: 'gemTpl', is: ItemKind.isGem, table: 'mydb_baoshi_tbl' },
  { field: 'runeTpl', is: ItemKind.isRune, table: 'mydb_fuwenshuxing_tbl' },
  { field: 'godHoodTpl', is: ItemKind.isGodHood, table: 'mydb_shenge_tbl', level: 'level' },
  { field: 'grimoiresTpl', is: ItemKind.isGrimoires, table: 'mydb_modian_tbl', level: 'lev' },
  { field: 'badgeTpl', is: ItemKind.isBadge, table: 'mydb_wenzhang_tbl', level: 'lev' },
];

/**
 * Gives an item its row, and what else the tables know of its kind. An item that has its row is left as it is, so showing
 * it again costs nothing.
 */
export function readItemTemplate(item: RawItem): void {
  if (item.baseInfo) return;
  const id = item.dwBaseId;
  const row = TplTable.getTbl('mydb_item_base_tbl_utf8').get(id) as ItemTpl | null;
  if (!row) throw new Error(`物品表中找不到id:${id}的物品。`);
  item.baseInfo = row;
  item.templateInfo = row;

  const fields = item as unknown as Draft;
  for (const { field, is, table, level } of KINDS) {
    if (!is(item)) continue;
    fields[field] = level ? rowAt(table, id, Number(fields[level]) || 1) : TplTable.getTbl(table).get(id);
  }
  const { suitID } = (fields.equipInfo ?? {}) as { suitID?: number };
  if (suitID) fields.equipSuitInfo = TplTable.getTbl('mydb_item_equiptz_tbl').where({ suitID });
  if (row.fateID || row.type === ItemType.FATE) fields.fateTpl = rowAt('mydb_yunshi_tbl', row.fateID || id, 1);
}

function rowAt(table: TplType, id: number, level: number): unknown {
  return (TplTable.getTbl(table).get(id) as Record<number, unknown> | null)?.[level] ?? null;
}
