import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { join, relative, resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import type { Pack, PackStep } from './step.ts';

const ROOT = resolve(import.meta.dirname, '../..');

/** Every step, in the order in which they may rely on each other's output. */
const STEPS = ['schemas', 'tables', 'texts', 'figures', 'art', 'sounds', 'layouts', 'fonts'];

function* filesBelow(path: string): Generator<string> {
  if (!existsSync(path)) return;
  if (statSync(path).isFile()) yield path;
  else for (const entry of readdirSync(path).sort()) yield* filesBelow(join(path, entry));
}

/** The state of everything that a step reads: sizes and times are enough to notice an edit, and take no time to read. */
export function stateOf(inputs: string[]): string {
  const hash = createHash('sha1');
  for (const input of inputs) {
    for (const file of filesBelow(join(ROOT, input))) {
      const { size, mtimeMs } = statSync(file);
      hash.update(`${relative(ROOT, file)} ${size} ${mtimeMs}\n`);
    }
  }
  return hash.digest('hex');
}

/** Packs the world: runs the steps whose sources have changed. With names, only those, and in any case. */
export async function packWorld(only: string[] = [], log: (text: string) => void = console.log): Promise<void> {
  const pack: Pack = { root: ROOT, res: join(ROOT, 'out/res'), cache: join(ROOT, 'out/cache'), log };
  mkdirSync(pack.res, { recursive: true });
  mkdirSync(join(pack.cache, 'steps'), { recursive: true });
  for (const name of only.length ? only : STEPS) {
    const file = join(import.meta.dirname, `${name}.ts`);
    if (!existsSync(file)) continue;
    const { step } = (await import(pathToFileURL(file).href)) as { step: PackStep };
    const mark = join(pack.cache, 'steps', name);
    const state = stateOf([...step.inputs, `tools/pack/${name}.ts`]);
    if (!only.length && existsSync(mark) && readFileSync(mark, 'utf8') === state) continue;
    rmSync(mark, { force: true });
    const start = performance.now();
    await step.run(pack);
    writeFileSync(mark, state);
    log(`${name}: packed in ${((performance.now() - start) / 1000).toFixed(1)} s`);
  }
}

if (process.argv[1] && import.meta.url === pathToFileURL(process.argv[1]).href) {
  await packWorld(process.argv.slice(2)).catch((error) => {
    console.error(error instanceof Error ? error.message : error);
    process.exitCode = 1;
  });
}
