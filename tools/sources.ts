// Writes into the rows of the items where each is had, as world/server/game/sources.ts has it.
import { readFileSync, writeFileSync } from 'node:fs';
import { resolve } from 'node:path';
import { items } from '../world/server/game/kit/index.ts';
import { trueWaysOf, WAYLESS } from '../world/server/game/sources.ts';
import { filesOfTable, nameOf } from './pack/tables/source.ts';

const ROOT = resolve(import.meta.dirname, '..');
/**
 * The column is found by this caption as nameOf gives it, and added at the end of a table that
 * lacks it.
 */
const CAPTION = '获取途径';
/** A comma outside of quotes. */
const BETWEEN_CELLS = /,(?=(?:[^"]*"[^"]*")*[^"]*$)/;

// Cells keep their quotes when split, so joining them with commas gives the other columns back as
// they were. What stood in this column is overwritten: several ways are joined by "_", and "0"
// stands for none.
for (const file of filesOfTable(ROOT, 'mydb_item_base_tbl_utf8')) {
  const path = resolve(ROOT, file);
  const lines = readFileSync(path, 'utf8').trimEnd().split('\n');
  const [captions = [], ...rows] = lines.map((line) => line.split(BETWEEN_CELLS));
  if (!captions.map(nameOf).includes(CAPTION)) captions.push(CAPTION);
  const column = captions.map(nameOf).indexOf(CAPTION);
  for (const row of rows) row[column] = trueWaysOf(Number(row[0])).join('_') || '0';
  writeFileSync(path, [captions, ...rows].map((cells) => `${cells.join(',')}\n`).join(''));
}
// Only tells of items without a way that WAYLESS doesn't list; the tables are already written by
// then.
for (const { id, name } of items.all) {
  if (!trueWaysOf(id).length && !WAYLESS.includes(id)) console.log(`Nothing gives ${id} ${name}.`);
}
