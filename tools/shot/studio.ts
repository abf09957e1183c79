// The studio that takes the pictures of samples for `npm run shot`. It keeps a browser with an empty stage ready, so that a picture
// costs no more than what is new in it.
import { existsSync, mkdirSync, readdirSync, readFileSync, rmSync } from 'node:fs';
import { createServer, request, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { basename, join, resolve } from 'node:path';
import { build, type Plugin } from 'esbuild';
import { chromium, type Page } from 'playwright-core';
import { launchOptions } from '../browser/chromium.mjs';
import { packWorld, stateOf } from '../pack/index.ts';
import { type Exhibit, layoutAlone } from '../pack/layouts.ts';
import type { Scene } from './page.ts';

export interface Order {
  names: string[];
  sizes: [width: number, height: number][];
  state: string;
  /** Laid over the sample. */
  changes: object;
  out: string;
}

export interface Answer {
  pictures: string[];
  complaints: string[];
}

const ROOT = resolve(import.meta.dirname, '../..');
const LAYOUTS = join(ROOT, 'src/gamePlay/ui');
const ATLASES = join(ROOT, 'out/res/res/atlas/ui');
const PATIENCE = 10 * 60_000;
/** What this process has read in and can't read again. */
const OWN = ['tools/shot', 'tools/pack/layouts', 'tools/pack/layouts.ts'];
const ownState = stateOf(OWN);
const STAGE =
  '<style>html, body, canvas { margin: 0; width: 100%; height: 100%; display: block }</style><canvas></canvas>';

// ---- the stage ----

/** Game classes share the engine that the page already has. */
const engineOfThePage: Plugin = {
  name: 'engine of the page',
  setup({ onResolve, onLoad }) {
    onResolve({ filter: /^#engine$/ }, () => ({ path: 'engine', namespace: 'page' }));
    onLoad({ filter: /./, namespace: 'page' }, () => ({ contents: 'module.exports = globalThis.engine' }));
  },
};

async function bundle(entry: { entryPoints: string[] } | { stdin: { contents: string; resolveDir: string } }) {
  const { outputFiles } = await build({
    ...entry,
    absWorkingDir: ROOT,
    bundle: true,
    write: false,
    format: 'iife',
    target: 'es2022',
    logLevel: 'silent',
    plugins: 'stdin' in entry ? [engineOfThePage] : [],
  });
  return outputFiles[0]!.text;
}

const files = createServer((request, response) => {
  const { pathname } = new URL(request.url!, 'http://studio');
  if (pathname === '/') response.setHeader('content-type', 'text/html').end(STAGE);
  else {
    try {
      response.end(readFileSync(join(ROOT, 'out', decodeURI(pathname))));
    } catch {
      response.writeHead(404).end();
    }
  }
});
await new Promise<void>((listening) => files.listen(0, '127.0.0.1', listening));
const site = `http://127.0.0.1:${(files.address() as AddressInfo).port}/`;

const browser = await chromium.launch(launchOptions);
// without its browser a studio is of no use: the next picture opens a new one
browser.on('disconnected', () => process.exit());

interface Stage {
  page: Page;
  complaints: string[];
  /** The state of what it has loaded. */
  holds: string;
  /** For how many orders it can still be used: what was shown on it leaves its traces. */
  left: number;
}

/** The engine and the pictures; layouts and classes come anew with each order. */
const holdings = () => {
  const packed = readdirSync(join(ROOT, 'out/res')).filter((folder) => folder !== 'uiCfg');
  return stateOf(['src/engine', ...packed.map((folder) => `out/res/${folder}`)]);
};

async function openStage(): Promise<Stage> {
  const holds = holdings();
  const page = await browser.newPage({ viewport: { width: 750, height: 1334 } });
  const complaints: string[] = [];
  page.on('console', (message) => {
    // a missing picture is told by the engine, with its name
    const isFault = message.type() === 'error' && !message.text().startsWith('Failed to load resource');
    if (isFault) complaints.push(message.text());
  });
  page.on('pageerror', (error) => complaints.push(error.stack ?? error.message));
  await page.goto(site);
  await page.addScriptTag({ content: await bundle({ entryPoints: [join(import.meta.dirname, 'stand.ts')] }) });
  await page.evaluate(() => (globalThis as unknown as { opened: Promise<void> }).opened);
  return { page, complaints, holds, left: 20 };
}

let next: Promise<Stage> | undefined;

/** An empty stage, at once unless somebody else has just taken it. */
async function takeStage(): Promise<Stage> {
  const ready = next;
  next = undefined;
  const stage = await ready?.catch(() => undefined);
  if (stage?.holds === holdings()) return stage;
  stage?.page.close();
  return openStage();
}

function leaveStage(stage: Stage): void {
  const clean = !stage.complaints.length && --stage.left;
  if (clean && !next) next = Promise.resolve(stage);
  else {
    stage.page.close();
    next ??= openStage();
  }
}

// ---- what stands on it ----

/** The page's part of the work, with the classes that a layout names. */
async function programFor(name: string, { classes }: Exhibit): Promise<string> {
  const lines = classes.flatMap(({ name, fullName, module }) => [
    `import { ${name} } from '${module}';`,
    `registerClass('${fullName}', ${name});`,
  ]);
  // icons of items come with the boxes that hold them
  const always = ["import { registerClass } from '#engine';", "import '#features/item/IconGrid';"];
  const filler = findLayoutFile(`${name}.sample.ts`);
  const fill = filler
    ? [`import fill from ${JSON.stringify(filler)};`, 'globalThis.fill = fill;']
    : ['globalThis.fill = undefined;'];
  const contents = [...always, "import './page.ts';", ...lines, ...fill].join('\n');
  const stdin = { contents, resolveDir: import.meta.dirname };
  return bundle({ stdin }).catch(async () => {
    // a class may rely on a view whose class isn't written yet
    await packWorld(['layouts'], { log: () => {} }).catch(() => {});
    return bundle({ stdin });
  });
}

function findLayoutFile(file: string): string | undefined {
  const found = readdirSync(LAYOUTS, { recursive: true, encoding: 'utf8' }).find((path) => basename(path) === file);
  return found && join(LAYOUTS, found);
}

function sampleOf(name: string, state: string, changes: object): unknown {
  const file = [name, state, 'sample.json'].filter(Boolean).join('.');
  const found = findLayoutFile(file);
  if (state && !found) throw new Error(`${name} has no state "${state}": there is no ${file}`);
  return { ...(found && JSON.parse(readFileSync(found, 'utf8'))), ...changes };
}

/** The atlases that are spoken of. */
function atlasesIn(...texts: string[]): string[] {
  const named = new Set(texts.flatMap((text) => [...text.matchAll(/\bui\/(\w+)\//g)].map(([, folder]) => folder!)));
  return [...named].filter((folder) => existsSync(join(ATLASES, `${folder}.json`)));
}

async function takePictures({ names, sizes, state, changes, out }: Order): Promise<Answer> {
  const pictures: string[] = [];
  const stage = await takeStage();
  const { page, complaints } = stage;
  mkdirSync(out, { recursive: true });
  for (const name of names) {
    try {
      const exhibit = await layoutAlone(name);
      const sample = sampleOf(name, state, changes);
      const program = await programFor(name, exhibit);
      const { views } = exhibit;
      const atlases = atlasesIn(JSON.stringify([views, sample]), program);
      await page.evaluate(program);
      for (const [width, height] of sizes) {
        await page.setViewportSize({ width, height });
        await page.evaluate((scene) => (globalThis as unknown as { show(scene: Scene): Promise<void> }).show(scene), {
          name,
          sample,
          views,
          atlases,
        });
        const path = join(
          out,
          [name, state, sizes.length > 1 && `${width}x${height}`].filter(Boolean).join('-').concat('.png'),
        );
        await page.screenshot({ path });
        pictures.push(path);
      }
    } catch (error) {
      complaints.push((error as Error).message);
    }
  }
  leaveStage(stage);
  return { pictures, complaints };
}

// ---- who asks ----

let busy = 0;
let leaving = setTimeout(close, PATIENCE);

async function close(): Promise<void> {
  door.close();
  if (busy) return;
  await browser.close();
  process.exit();
}

async function serve(text: string, response: ServerResponse): Promise<void> {
  clearTimeout(leaving);
  if (stateOf(OWN) !== ownState) {
    response.writeHead(410).end();
    return close();
  }
  busy++;
  const answer = await takePictures(JSON.parse(text)).catch((error: Error) => ({
    pictures: [],
    complaints: [error.message],
  }));
  busy--;
  response.end(JSON.stringify(answer));
  if (door.listening) leaving = setTimeout(close, PATIENCE);
  else close();
}

const address = process.argv[2]!;
const door = createServer(async (request, response) => {
  if (request.method === 'HEAD') response.end();
  else serve((await request.toArray()).join(''), response);
});
door.on('error', () => {
  // somebody else was faster, or has left without shutting the door
  const call = request({ socketPath: address, method: 'HEAD' }, () => process.exit());
  call.on('error', () => {
    rmSync(address, { force: true });
    door.listen(address);
  });
  call.end();
});

if (!existsSync(join(ROOT, 'out/cache/steps/art'))) await packWorld();
next = openStage();
door.listen(address);
