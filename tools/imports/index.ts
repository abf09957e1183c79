import { readdirSync, readFileSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { oldNameIn, readGivenUp } from '../pack/givenUp.ts';
import { oddSignInCode } from '../pack/signs.ts';
import { findCircles } from './circles.ts';
import { fault } from './fault.ts';

// Which part of the house may use which. An import that points the other way fails the check, and so does one that is
// needed while its own circle loads. On the way, what code says to players is held to the names that things have.
const ROOT = resolve(import.meta.dirname, '../..');
const IMPORT = /(?:\bfrom|\bimport)\s*\(?\s*'([^']+)'/g;
/** What is said elsewhere is for developers. */
const FEATURES = 'src/gamePlay/proxys/';
const COMMENT = /^\s*(\/\/|\*|\/\*)/;
/** The captions of tables keep the names that they came with; no player reads them. */
const CAPTION = /\|[dfs]'/;

/** The program and the world's server, by their paths from the project's root. */
const texts = new Map(
  ['src', 'world/server'].flatMap((folder) =>
    readdirSync(join(ROOT, folder), { recursive: true, encoding: 'utf8' })
      .filter((entry) => entry.endsWith('.ts') && !entry.endsWith('.test.ts'))
      .map((entry) => `${folder}/${entry.replaceAll('\\', '/')}`)
      .map((file) => [file, readFileSync(join(ROOT, file), 'utf8')] as const),
  ),
);

const faults: string[] = [];
const givenUp = readGivenUp(ROOT);
for (const [file, text] of texts) {
  text.split('\n').forEach((line, i) => {
    if (COMMENT.test(line)) return;
    const oldName = CAPTION.test(line) ? undefined : oldNameIn(line, givenUp);
    if (oldName) faults.push(`${file}:${i + 1}: ${oldName}`);
    const oddSign = file.startsWith(FEATURES) ? oddSignInCode(line) : undefined;
    if (oddSign) faults.push(`${file}:${i + 1}: ${oddSign}`);
    if (!file.startsWith('src/')) return;
    for (const [, target] of line.matchAll(IMPORT)) {
      const problem = fault(file, target!);
      if (problem) faults.push(`${file}:${i + 1}: '${target}': ${problem}`);
    }
  });
}
const circles = findCircles(texts);
for (const text of [...faults, ...circles]) console.error(text);
if (circles.length)
  console.error('Cut one step of a circle: by `import type`, by SysRef, or by a file of its own for constants.');
if (faults.length || circles.length) process.exitCode = 1;
