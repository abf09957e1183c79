import { resolve } from 'node:path';
import { type NamedRow, namedRows } from '../../tools/pack/tables/source.ts';

const ROOT = resolve(import.meta.dirname, '../..');
const tables = new Map<string, Map<string, NamedRow>>();

/** A data table as its authors keep it: its rows by their keys, with a field for each caption. */
export function tableOf(name: string): ReadonlyMap<string, NamedRow> {
  let table = tables.get(name);
  if (!table) {
    table = new Map(namedRows(ROOT, name).map((row) => [Object.values(row)[0]!, row]));
    tables.set(name, table);
  }
  return table;
}

/** A number of a row; 0 where there is no row. */
export function numberOf(table: string, key: number, caption: string): number {
  return Number(tableOf(table).get(String(key))?.[caption] ?? 0);
}
