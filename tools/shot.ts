// Takes a picture of any screen, window, cell or piece by the name of its layout, filled with its sample:
//
//   npm run shot -- sampleTabs                     writes out/shots/sampleTabs.png
//   npm run shot -- sampleTabs sampleHome --size 750x1334,750x1624,1000x1334 --state empty
//
// The sample lies beside the layout, as NAME.sample.json; that of a state as NAME.STATE.sample.json.
import { existsSync, mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { basename, join, resolve } from 'node:path';
import { parseArgs } from 'node:util';
import type { Layout } from '../src/engine/view/layout.ts';
import { packWorld } from './pack/index.ts';
import { openPage } from './page.ts';
import type { Scene } from './shot/page.ts';

const ROOT = resolve(import.meta.dirname, '..');
const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    size: { type: 'string', default: '750x1334' },
    state: { type: 'string', default: '' },
    out: { type: 'string', default: 'out/shots' },
  },
});

const layouts = readdirSync(join(ROOT, 'src/gamePlay/ui'), { recursive: true, encoding: 'utf8' });

function sampleOf(name: string): unknown {
  const file = [name, values.state, 'sample.json'].filter(Boolean).join('.');
  const found = layouts.find((path) => basename(path) === file);
  if (values.state && !found) throw new Error(`${name} has no state "${values.state}": there is no ${file}`);
  return found && JSON.parse(readFileSync(join(ROOT, 'src/gamePlay/ui', found), 'utf8'));
}

/** The game's own classes that a layout is made from, by their full names. */
function classesOf(layout: Layout, found = new Set<string>()): Set<string> {
  const { is, runtime, scripts = [], children = [] } = layout;
  for (const name of [runtime, ...scripts.map(([type]) => type)]) if (name?.includes('.')) found.add(name);
  if (views[is] && views[is] !== layout) classesOf(views[is], found);
  for (const child of children) classesOf(child, found);
  return found;
}

/** The page's program with these classes in it. They lie where their full names say. */
function pageWith(classes: Iterable<string>, name: string): string {
  const lines = [
    "import '#gamePlay/proxys/renderImpl/sysImple/Managers/item/IconGrid';",
    "import '../../tools/shot/page.ts';",
  ];
  for (const full of classes) {
    const short = full.slice(full.lastIndexOf('.') + 1);
    lines.push(`import { ${short} } from '#${full.replaceAll('.', '/')}';`, `registerClass('${full}', ${short});`);
  }
  const file = join(ROOT, `out/cache/shot-${name}.ts`);
  writeFileSync(file, ["import { registerClass } from '#engine';", ...lines, ''].join('\n'));
  return file;
}

const atlasFolder = join(ROOT, 'out/res/res/atlas/ui');
if (!existsSync(atlasFolder)) await packWorld();
// a layout that somebody else is at work on must not stop this picture
else await packWorld(['layouts'], () => {}).catch((error: Error) => console.error(error.message));
const atlases = readdirSync(atlasFolder)
  .filter((file) => file.endsWith('.json'))
  .map((file) => basename(file, '.json'));

const views: Record<string, Layout> = JSON.parse(readFileSync(join(ROOT, 'out/res/uiCfg/ui.json'), 'utf8'));

mkdirSync(resolve(ROOT, values.out), { recursive: true });
const sizes = values.size.split(',').map((size) => size.split('x').map(Number) as [number, number]);
await Promise.all(
  positionals.flatMap((name) => {
    if (!views[name]) throw new Error(`There is no layout "${name}"`);
    const program = pageWith(classesOf(views[name]), name);
    return sizes.map(async ([width, height]) => {
      const page = await openPage(program, { width, height });
      const scene: Scene = { name, sample: sampleOf(name), atlases };
      await page.evaluate(
        (scene) => (globalThis as unknown as { show(scene: Scene): Promise<void> }).show(scene),
        scene,
      );
      const suffix = sizes.length > 1 ? `-${width}x${height}` : '';
      const path = resolve(ROOT, values.out, `${name}${values.state && `-${values.state}`}${suffix}.png`);
      await page.screenshot({ path });
      await page.context().browser()?.close();
      console.log(path);
    });
  }),
);
