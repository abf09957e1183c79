import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readdirSync, readFileSync, renameSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { createRequire, SourceMap } from 'node:module';
import { join, resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import { compileFunction } from 'node:vm';
import { inflateSync } from 'node:zlib';
import { pixiForNode } from '../../tools/renderer/forNode.ts';
import { readOnce } from './files.ts';

const ROOT = resolve(import.meta.dirname, '../..');
const FOLDER = join(ROOT, 'out/cache/client');
/** What runs inside a client: the game, and the panels that tests have made up. */
const SOURCES = ['src', 'tests/panels'];
const CLIENT = 'tests/harness/client.ts';
const LEFT_OUT = /\.(test|sample|d)\.ts$|^src\/start\/main\.ts$/;
/**
 * What gives a function its name, which takes longer than to make the function. Most classes have theirs already. Arrow
 * functions, which have no prototype, go without: nobody asks for it, and a stack still tells their places.
 */
const NAMING = /^(var __name = \(target, value\) => )/m;
/** No message has so many bytes: it is a file. */
const LARGE = 30_000;
/** After so many ms nobody can still be about to read a former bundle. */
const STALE = 600_000;

const require = createRequire(import.meta.url);

/** What a client gets of its own, so that several can live side by side. */
interface Surroundings {
  fetch(address: string, options?: RequestInit): Promise<Response>;
  /** In the place of `Math.random`. */
  chance(): number;
}

/** Gives a module of one client by its path from the project's root, and evaluates it when it is first asked for. */
export type Modules = <Exports>(path: string) => Exports;

export interface Program {
  /** A client that knows nothing yet. */
  evaluate(surroundings: Surroundings): Modules;
  /** A stack with the places in the sources, instead of those in the bundle. */
  locate(stack: string): string;
}

/** The whole client as one file, made unless there is one of the sources as they are now. */
export async function bundleClient(): Promise<string> {
  const files = SOURCES.flatMap((folder) =>
    readdirSync(join(ROOT, folder), { recursive: true, encoding: 'utf8' }).map((file) => `${folder}/${file}`),
  )
    .map((file) => file.replaceAll('\\', '/'))
    .filter((file) => file.endsWith('.ts') && !LEFT_OUT.test(file))
    .concat(CLIENT)
    .sort();
  const state = createHash('sha1');
  for (const file of [...files, 'tests/harness/program.ts']) {
    const { size, mtimeMs } = statSync(join(ROOT, file));
    state.update(`${file} ${size} ${mtimeMs}\n`);
  }
  const outfile = join(FOLDER, `${state.digest('hex').slice(0, 16)}.cjs`);
  if (existsSync(outfile)) return outfile;

  const { outputFiles } = await (require('esbuild') as typeof import('esbuild')).build({
    stdin: {
      contents: `module.exports = {${files.map((file) => `'${file}': () => require('./${file}')`)}};`,
      resolveDir: ROOT,
    },
    outfile,
    write: false,
    bundle: true,
    format: 'cjs',
    platform: 'node',
    packages: 'external',
    keepNames: true,
    define: { 'Math.random': '$chance' },
    sourcemap: 'external',
    sourcesContent: false,
    logLevel: 'silent',
  });
  mkdirSync(FOLDER, { recursive: true });
  for (const old of readdirSync(FOLDER).map((name) => join(FOLDER, name))) {
    const made = statSync(old, { throwIfNoEntry: false })?.mtimeMs ?? 0;
    if (made < Date.now() - STALE) rmSync(old, { force: true });
  }
  for (const { path, text } of outputFiles) {
    const quick = text.replace(NAMING, '$1target.name === value || !target.prototype ? target : ');
    writeFileSync(`${path}.${process.pid}`, quick);
    renameSync(`${path}.${process.pid}`, path);
  }
  return outfile;
}

/** As the client's library does it, but many times as fast; and all tables, which each client unpacks, only once. */
function inflate(data: Uint8Array): Uint8Array {
  const read = () => new Uint8Array(inflateSync(data));
  return data.length < LARGE ? read() : readOnce(`${data.length} packed bytes`, data, read);
}

let program: Promise<Program> | undefined;

/** The client, compiled once for this process. */
export function loadProgram(): Promise<Program> {
  program ??= bundleClient().then(compile);
  return program;
}

async function compile(filename: string): Promise<Program> {
  const pixi = await import(/* @vite-ignore */ pathToFileURL(pixiForNode()).href);
  const fflate = { ...require('fflate'), unzlibSync: inflate };
  const packages = (name: string) => ({ 'pixi.js': pixi, fflate })[name] ?? require(name);
  const run = compileFunction(readFileSync(filename, 'utf8'), ['module', 'require', 'fetch', '$chance'], { filename });
  let map: SourceMap | undefined;
  return {
    evaluate({ fetch, chance }) {
      const module = { exports: {} as Record<string, () => unknown> };
      run(module, packages, fetch, chance);
      return <Exports>(path: string) => {
        const evaluate = module.exports[path];
        if (!evaluate) throw new Error(`${path} is no module of the client`);
        return evaluate() as Exports;
      };
    },
    locate: (stack) =>
      stack.replace(/[^\s(]+\.cjs:(\d+):(\d+)/g, (place, line, column) => {
        // a later run, of changed sources, may have swept the map away
        if (!place.startsWith(filename) || (!map && !existsSync(`${filename}.map`))) return place;
        map ??= new SourceMap(JSON.parse(readFileSync(`${filename}.map`, 'utf8')));
        const found = map.findEntry(line - 1, column - 1);
        if (!('originalSource' in found)) return place;
        return `${resolve(FOLDER, found.originalSource)}:${found.originalLine + 1}:${found.originalColumn + 1}`;
      }),
  };
}
