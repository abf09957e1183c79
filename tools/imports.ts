import { readdirSync, readFileSync } from 'node:fs';
import { join, relative, resolve } from 'node:path';

// Which part of the house may use which. An import that points the other way fails the check.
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
  const path = target.startsWith('#') ? join(ROOT, 'src', target.slice(1)) : resolve(file, '..', target);
  const [top, to = ''] = relative(ROOT, path).split('/');
  if (top !== 'src') return 'the game must not need anything outside of src';
  if (to === 'engine' && from !== 'engine' && target !== '#engine')
    return 'features use the engine by its public face, #engine';
  // a view is nothing but its controls: whoever shows it may know it
  if (path.includes('/gamePlay/ui/generated/')) return undefined;
  if (LEVELS[to] === undefined) return undefined;
  return LEVELS[to] > LEVELS[from]! ? `${from} must not know ${to}` : undefined;
}

let faults = 0;
for (const entry of readdirSync(join(ROOT, 'src'), { recursive: true, encoding: 'utf8' })) {
  if (!entry.endsWith('.ts') || entry.endsWith('.test.ts')) continue;
  const file = join(ROOT, 'src', entry);
  readFileSync(file, 'utf8')
    .split('\n')
    .forEach((line, i) => {
      if (/^\s*(\/\/|\*|\/\*)/.test(line)) return;
      for (const [, target] of line.matchAll(IMPORT)) {
        const problem = fault(file, target!);
        if (!problem) continue;
        faults++;
        console.error(`src/${entry}:${i + 1}: '${target}': ${problem}`);
      }
    });
}
if (faults) process.exitCode = 1;
