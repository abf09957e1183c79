// Takes a picture of any screen, window, cell or piece by the name of its layout, filled with its sample:
//
//   npm run shot -- sampleTabs                     writes out/shots/sampleTabs.png
//   npm run shot -- sampleTabs sampleHome --size 750x1334,750x1624,1000x1334 --state empty
//
// The sample lies beside the layout, as NAME.sample.json; that of a state as NAME.STATE.sample.json.
import { existsSync, mkdirSync, readdirSync, readFileSync } from 'node:fs';
import { basename, join, resolve } from 'node:path';
import { parseArgs } from 'node:util';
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

const atlasFolder = join(ROOT, 'out/res/res/atlas/ui');
if (!existsSync(atlasFolder)) await packWorld();
// a layout that somebody else is at work on must not stop this picture
else await packWorld(['layouts'], () => {}).catch((error: Error) => console.error(error.message));
const atlases = readdirSync(atlasFolder)
  .filter((file) => file.endsWith('.json'))
  .map((file) => basename(file, '.json'));

mkdirSync(resolve(ROOT, values.out), { recursive: true });
const sizes = values.size.split(',').map((size) => size.split('x').map(Number) as [number, number]);
await Promise.all(
  positionals.flatMap((name) =>
    sizes.map(async ([width, height]) => {
      const page = await openPage('tools/shot/page.ts', { width, height });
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
    }),
  ),
);
