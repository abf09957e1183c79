import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { join, relative, resolve, sep } from 'node:path';
import { pathToFileURL } from 'node:url';
import { alone } from './alone.ts';
import type { Pack, PackStep } from './step.ts';
import { listVersions } from './versions.ts';

const ROOT = resolve(import.meta.dirname, '../..');

/** Every step. Side by side with those that take long, the others run one after the other: people make mistakes in them. */
const STEPS = [['schemas', 'tables', 'texts', 'layouts'], ['figures'], ['art'], ['sounds'], ['fonts']];

function* filesBelow(path: string): Generator<string> {
  if (!existsSync(path)) return;
  if (statSync(path).isFile()) yield path;
  else for (const entry of readdirSync(path).sort()) yield* filesBelow(join(path, entry));
}

/** The state of some files: sizes and times are enough to notice an edit, and take no time to read. */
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

/**
 * What a step reads, by content: a second working tree, or a branch that comes back, has other times and the same files.
 * Either all that people write, or what steps have generated from it.
 */
function contentOf(inputs: string[], generated: boolean): string {
  const hash = createHash('sha1');
  for (const file of inputs.flatMap((input) => [...filesBelow(join(ROOT, input))])) {
    const name = relative(ROOT, file);
    if (name.split(sep).includes('generated') === generated) hash.update(`${name}\n`).update(readFileSync(file));
  }
  return hash.digest('hex');
}

/** Packs the world: runs the steps whose sources have changed. With names, only those, and in any case. */
export async function packWorld(only: string[] = [], log: (text: string) => void = console.log): Promise<void> {
  const pack: Pack = { root: ROOT, res: join(ROOT, 'out/res'), cache: join(ROOT, 'out/cache'), log };
  mkdirSync(pack.res, { recursive: true });
  mkdirSync(join(pack.cache, 'steps'), { recursive: true });
  const packStep = async (name: string) => {
    const { step } = (await import(`./${name}.ts`)) as { step: PackStep };
    const mark = join(pack.cache, 'steps', name);
    const sources = contentOf([...step.inputs, `tools/pack/${name}.ts`], false);
    const state = () => `${sources} ${contentOf(step.inputs, true)}`;
    if (!only.length && existsSync(mark) && readFileSync(mark, 'utf8') === state()) return;
    rmSync(mark, { force: true });
    const start = performance.now();
    await step.run(pack);
    // with what the step itself has generated
    writeFileSync(mark, state());
    log(`${name}: packed in ${((performance.now() - start) / 1000).toFixed(1)} s`);
  };
  // the game, tests and pictures of screens may all want to pack at once: who comes second finds it done
  await alone(join(pack.cache, 'packing'), async () => {
    const problems: string[] = [];
    const packAll = async (steps: string[]) => {
      for (const name of steps) {
        // a mistake in one step doesn't keep the next from being packed
        await packStep(name).catch((error) => problems.push(error instanceof Error ? error.message : error));
      }
    };
    await Promise.all((only.length ? [only] : STEPS).map(packAll));
    listVersions(pack.res);
    if (problems.length) throw new Error([...new Set(problems)].join('\n'));
  });
}

if (process.argv[1] && import.meta.url === pathToFileURL(process.argv[1]).href) {
  await packWorld(process.argv.slice(2)).catch((error) => {
    console.error(error instanceof Error ? error.message : error);
    process.exit(1);
  });
}
