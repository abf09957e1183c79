import { readdirSync, readFileSync } from 'node:fs';
import { join, relative, resolve } from 'node:path';
import { findCircles } from './imports/circles.ts';
import { sourceOf } from './imports/sourceOf.ts';

// Which part of the house may use which. An import that points the other way fails the check, and so does one that is
// needed while its own circle loads.
const ROOT = resolve(import.meta.dirname, '..');
const LEVELS: Record<string, number> = { engine: 0, vesk: 1, game: 2, pf: 2, gamePlay: 3, start: 4 };
const IMPORT = /(?:\bfrom|\bimport)\s*\(?\s*'([^']+)'/g;

/** What is wrong with one import of a file below src, or nothing. */
export function fault(file: string, target: string): string | undefined {
  const from = relative(join(ROOT, 'src'), file).split('/')[0]!;
  if (target === 'pixi.js' || target.startsWith('pixi.js/') || target.startsWith('@pixi/')) {
    return from === 'engine' ? undefined : 'only src/engine knows the renderer: use #engine';
  }
  if (!/^[.#]/.test(target)) return undefined;
  const path = target.startsWith('#') ? join(ROOT, sourceOf(target)) : resolve(file, '..', target);
  const [top, to = ''] = relative(ROOT, path).split('/');
  if (top !== 'src') return 'the game must not need anything outside of src';
  if (to === 'engine' && from !== 'engine' && target !== '#engine')
    return 'features use the engine by its public face, #engine';
  // a view is nothing but its controls: whoever shows it may know it
  if (path.includes('/gamePlay/ui/generated/')) return undefined;
  if (LEVELS[to] === undefined) return undefined;
  return LEVELS[to] > LEVELS[from]! ? `${from} must not know ${to}` : undefined;
}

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
for (const [file, text] of texts) {
  if (!file.startsWith('src/')) continue;
  text.split('\n').forEach((line, i) => {
    if (/^\s*(\/\/|\*|\/\*)/.test(line)) return;
    for (const [, target] of line.matchAll(IMPORT)) {
      const problem = fault(join(ROOT, file), target!);
      if (problem) faults.push(`${file}:${i + 1}: '${target}': ${problem}`);
    }
  });
}
const circles = findCircles(texts);
for (const text of [...faults, ...circles]) console.error(text);
if (circles.length)
  console.error('Cut one step of a circle: by `import type`, by SysRef, or by a file of its own for constants.');
if (faults.length || circles.length) process.exitCode = 1;
