import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { zlibSync } from 'fflate';
import type { PackStep } from './step.ts';
import { checkTables } from './tables/check.ts';
import { readLinks } from './tables/links.ts';
import { readTable, tableNames } from './tables/source.ts';
import { writePack } from './tables/writePack.ts';

/** How many faults are told at once. */
const TOLD = 50;

/** Packs the data tables into "template/templates", if nothing in them is wrong. */
export const step: PackStep = {
  name: 'tables',
  inputs: ['world/tables', 'tools/pack/tables'],

  async run({ root, res, log }) {
    const tables = tableNames(root).map((name) => readTable(root, name));
    const faults = checkTables(tables, readLinks(root));
    for (const { message } of faults.slice(0, TOLD)) log(message);
    if (faults.length) throw new Error(`tables: ${faults.length} faults, nothing packed`);
    const pack = zlibSync(writePack(tables), { level: 9 });
    mkdirSync(join(res, 'template'), { recursive: true });
    writeFileSync(join(res, 'template/templates'), pack);
    const rows = tables.reduce((sum, table) => sum + table.rows.length, 0);
    log(`tables: ${tables.length} tables, ${rows} rows, ${Math.round(pack.length / 1000)} kB`);
  },
};
