import { join } from 'node:path';
import { zlibSync } from 'fflate';
import { readGivenUp } from './givenUp.ts';
import { SIGNS } from './signs.ts';
import { PackError, type PackStep } from './step.ts';
import { checkTables } from './tables/check.ts';
import { readLinks } from './tables/links.ts';
import { checkSense, readUnused } from './tables/sense.ts';
import { readTable, strayFiles, tableNames } from './tables/source.ts';
import { writePack } from './tables/writePack.ts';
import { writeWhole } from './writeWhole.ts';

/** The names of all tables, for the code that declares and asks them. */
const NAMES = 'src/game/resource/generated';

/** How many faults are told at once. */
const TOLD = 50;

/** Packs the data tables into "template/templates", if nothing in them is wrong. */
export const step: PackStep = {
  name: 'tables',
  inputs: ['world/tables', 'tools/pack/tables', 'tools/pack/givenUp.ts', SIGNS, NAMES],

  async run({ root, res, log }) {
    const names = tableNames(root);
    // also of tables with faults, so that nobody's editor complains of the wrong thing
    writeWhole(join(root, NAMES, 'TplType.ts'), typeOf(names));
    const tables = names.map((name) => readTable(root, name));
    const faults = checkTables(tables, readLinks(root));
    // whether they go together is a question for tables that are whole
    if (!faults.length) faults.push(...checkSense(tables, { givenUp: readGivenUp(root), unused: readUnused(root) }));
    for (const file of strayFiles(root))
      faults.push(new PackError(file, 1, 'there is no table of this name to add to'));
    const told = faults.slice(0, TOLD).map(({ message }) => message);
    if (faults.length) throw new Error([...told, `tables: ${faults.length} faults, nothing packed`].join('\n'));
    const pack = zlibSync(writePack(tables), { level: 9 });
    writeWhole(join(res, 'template/templates'), pack);
    const rows = tables.reduce((sum, table) => sum + table.rows.length, 0);
    log(`tables: ${tables.length} tables, ${rows} rows, ${Math.round(pack.length / 1000)} kB`);
  },
};

const typeOf = (names: string[]) =>
  `// Written by \`npm run pack\`: a name for each file of world/tables.\nexport type TplType =\n${names.map((name) => `  | '${name}'`).join('\n')};\n`;
