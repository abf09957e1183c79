// Measures what must stay fast, each beside the bare library that does the same work in the same run, or in ms as a machine of
// today would take:
//
//   npm run bench            all
//   npm run bench -- list    what tests/bench/list.ts measures
import { fork } from 'node:child_process';
import { readdirSync } from 'node:fs';
import { basename, join, resolve } from 'node:path';
import type { BenchRow } from '../tests/bench/row.ts';

const FOLDER = resolve(import.meta.dirname, '../tests/bench');
const [only, inside] = process.argv.slice(2);

if (inside === 'here') {
  // only figures are printed
  const { Logger } = await import('#vesk/tools/log/Logger');
  Logger.getMe().level = 'fatal';
  const { rows } = (await import(join(FOLDER, `${only}.ts`))) as { rows: BenchRow[] };
  for (const row of rows) {
    const { text, ok } = await row.run();
    console.log(`${ok ? '✓' : '✗'} ${row.name}\n    ${text}\n    goal: ${row.goal}`);
    if (!ok) process.exitCode = 1;
  }
  process.exit();
}

// one after the other, each in a process of its own: none warms up or fills the memory of another
const files = readdirSync(FOLDER).filter((file) => file.endsWith('.ts') && !/^row|page\.ts$/.test(file));
for (const name of files.map((file) => basename(file, '.ts'))) {
  if (only && name !== only) continue;
  const child = fork(import.meta.filename, [name, 'here'], {
    execArgv: ['--expose-gc', '--max-semi-space-size=64', '--import', 'tsx', '--import', './tools/renderer/quick.ts'],
  });
  const code = await new Promise((ended) => child.once('exit', ended));
  if (code) process.exitCode = 1;
}
