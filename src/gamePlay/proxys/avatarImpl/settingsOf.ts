import type { TplTable } from '#game/resource/pattern/TplTable';
import { Logger } from '#vesk/tools/log/Logger';

const missing = new Set<string>();
const told = new Set<string>();

/** The row of a model or an effect. One that has none is told once, not with every blow of a battle. */
export function settingsOf<Row>(table: TplTable<Row>, id: number | string): Row | null {
  const key = `${table.name}/${id}`;
  // what turns on the loading screen comes before the tables, and what goes by a name is in none
  if (!table.rcdNum || Number.isNaN(Number(id)) || missing.has(key)) return null;
  const row = table.get(id);
  if (!row) missing.add(key);
  return row;
}

/** Writes an error to the log the first time, and gives whether this was it. */
export function tellOnce(error: string): boolean {
  if (told.has(error)) return false;
  told.add(error);
  Logger.getMe().error(error);
  return true;
}
