import { TplTable } from '#game/resource/pattern/TplTable';
import type { TplType } from '#game/resource/pattern/TplType';
import { Logger } from '#vesk/tools/log/Logger';

const missing = new Set<string>();
const told = new Set<string>();

/** The row of a model or an effect. One that has none is told once, not with every blow of a battle. */
export function settingsOf<Row>(table: TplType, id: number | string): Row | null {
  const rows = TplTable.getTbl<Row>(table);
  const key = `${table}/${id}`;
  // what turns on the loading screen comes before the tables
  if (!rows.rcdNum || missing.has(key)) return null;
  const row = rows.getTplInfo(id);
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
