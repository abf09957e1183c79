import { mkdirSync, readdirSync, readFileSync, rmSync, statSync, utimesSync } from 'node:fs';
import { dirname, join, relative, resolve } from 'node:path';
import { type Plugin, transformWithOxc } from 'vite';
import { sourceOf } from '../../tools/imports/sourceOf.ts';
import { writeWhole } from '../../tools/pack/writeWhole.ts';
import { pixiForNode } from '../../tools/renderer/forNode.ts';

const ROOT = resolve(import.meta.dirname, '../..');
const FOLDER = join(ROOT, 'out/cache/translated');
const SOURCES = ['src', 'world', 'tools', 'tests'];
const LEFT_OUT = /\.(test|d)\.ts$/;
/** Tests and their own helpers stay with the test runner: there they are led to the modules of a client. */
const LOADED = /^(src|world\/server|tests\/harness)\//;
/** For tests that need the client's modules anew: the world's can stay. */
export const WORLD = /^world\/server\//;
const IMPORT = /\b(from |import |import\()"([#.][^"]+|pixi\.js)"/g;

/**
 * Translates what has changed, for Node to load. The test runner would do it source by source for each of its processes,
 * and what it makes runs more slowly: whatever comes from another module is looked up there each time.
 */
export async function translate(): Promise<void> {
  mkdirSync(FOLDER, { recursive: true });
  const gone = new Set(filesIn(FOLDER).map((file) => join(FOLDER, file)));
  const here = statSync(import.meta.filename).mtimeMs;
  for (const file of SOURCES.flatMap((folder) => filesIn(ROOT, folder))) {
    if (LEFT_OUT.test(file)) continue;
    const translation = translationOf(file);
    gone.delete(translation);
    // it bears the time of its source
    const time = new Date(Math.max(here, statSync(join(ROOT, file)).mtimeMs));
    const made = statSync(translation, { throwIfNoEntry: false })?.mtimeMs ?? 0;
    if (Math.round(made) === time.getTime()) continue;
    const { code, map } = await transformWithOxc(readFileSync(join(ROOT, file), 'utf8'), join(ROOT, file));
    const places = { ...map, sources: [relative(dirname(translation), join(ROOT, file))], sourcesContent: undefined };
    const url = `data:application/json;base64,${Buffer.from(JSON.stringify(places)).toString('base64')}`;
    writeWhole(translation, `${rewrite(code, file)}\n//# sourceMappingURL=${url}\n`);
    utimesSync(translation, time, time);
  }
  for (const translation of gone) rmSync(translation, { force: true });
}

/** In the place of the modules that tests import, their translations. */
export function translated(loaded = LOADED): Plugin {
  return {
    // by this name the test runner tells apart what it keeps of the same test for several projects
    name: `translations of ${loaded.source}`,
    enforce: 'pre',
    resolveId(name, importer) {
      if (!importer || !/^[#.]/.test(name)) return undefined;
      const file = fileOf(name, relative(ROOT, importer));
      return loaded.test(file) && !LEFT_OUT.test(file) ? translationOf(file) : undefined;
    },
  };
}

const filesIn = (root: string, folder = '.') =>
  readdirSync(join(root, folder), { recursive: true, encoding: 'utf8' })
    .filter((file) => /\.[jt]s$/.test(file))
    .map((file) => join(folder, file));

const translationOf = (file: string) => join(FOLDER, file.replace(/\.ts$/, '.js'));

/** What a module imports by this name, from the project's root. */
const fileOf = (name: string, importer: string) =>
  name.startsWith('#') ? sourceOf(name) : join(dirname(importer), name);

/** Where the code looks for its neighbours and for other files. */
function rewrite(code: string, file: string): string {
  const folder = dirname(translationOf(file));
  const wayTo = (path: string) => `./${relative(folder, path).replaceAll('\\', '/')}`;
  return code
    .replace(IMPORT, (_, before: string, name: string) => {
      const path = name === 'pixi.js' ? pixiForNode() : translationOf(fileOf(name, file));
      return `${before}"${wayTo(path)}"`;
    })
    .replaceAll('import.meta.dirname', `(import.meta.dirname + "/${wayTo(join(ROOT, dirname(file)))}")`);
}
