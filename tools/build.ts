import { createHash } from 'node:crypto';
import { cpSync, mkdirSync, readdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import { promisify } from 'node:util';
import { brotliCompress, deflateSync, inflateSync } from 'node:zlib';
import { buildSync } from 'esbuild';
import { build, type Plugin } from 'vite';
import type { AtlasData } from '#engine';
import { cutFonts } from './pack/fonts.ts';
import { listVersions, versionByContent } from './pack/versions.ts';
import { takePlace } from './takePlace.ts';

const ROOT = resolve(import.meta.dirname, '..');
const WORLD_HOST = 'world/page/host.ts';
const TABLES = 'res/template/templates';
/** By this name a module that lies elsewhere finds the files of the program. */
const PROGRAM = 'program/';

/** Keeps the host script out of the program: it is a plain file beside the page, which whoever hosts the game replaces. */
function replaceableHost(): Plugin {
  const tag = `<script type="module" src="/${WORLD_HOST}"></script>`;
  return {
    name: 'replaceable-host',
    transformIndexHtml: {
      order: 'pre',
      handler: (html) => html.replace(tag, '<script vite-ignore src="host.js"></script>'),
    },
    generateBundle() {
      const { outputFiles } = buildSync({ entryPoints: [join(ROOT, WORLD_HOST)], bundle: true, write: false });
      this.emitFile({ type: 'asset', fileName: 'host.js', source: outputFiles[0]!.text });
    },
  };
}

/** Names the files of the game's own program in the page, so that the loading screen can fetch it and show how far that is. */
function namedGamePlay(): Plugin {
  return {
    name: 'named-game-play',
    transformIndexHtml: {
      order: 'post',
      handler(_html, { bundle = {} }) {
        const chunks = Object.values(bundle).filter((file) => file.type === 'chunk');
        const withPage = chunks.flatMap(({ isEntry, fileName, imports }) => (isEntry ? [fileName, ...imports] : []));
        const main = chunks.find(({ facadeModuleId }) => facadeModuleId?.endsWith('/gamePlay/gamePlay.ts'))!;
        // with `subPack` the main file comes from elsewhere, and who imports it would start a second game beside the first
        const importer = chunks.find(({ imports }) => imports.includes(main.fileName));
        if (importer) throw new Error(`${importer.fileName} imports ${main.fileName}, which has to stand alone`);
        // what it shares with the hosts' code, the little games and the developers' tools lies in files of its own
        const needed = new Set([main]);
        for (const { imports } of needed) {
          for (const chunk of chunks) if (imports.includes(chunk.fileName)) needed.add(chunk);
        }
        const files = [...needed]
          .filter(({ fileName }) => !withPage.includes(fileName))
          .map(({ fileName, code }) => [fileName, code.length]);
        const children = `gamePlayFiles = ${JSON.stringify(files)}.map(([file, size]) => ({ url: new URL(file, document.baseURI).href, size }))`;
        const imports = JSON.stringify({ imports: { [PROGRAM]: './assets/' } });
        return [
          { tag: 'script', attrs: { type: 'importmap' }, children: imports, injectTo: 'head-prepend' },
          { tag: 'script', children, injectTo: 'head' },
        ];
      },
    },
  };
}

/** The launch arguments with which the game's own program is taken from among the resources. */
export interface SubPack {
  subPack: 'true';
  gamePlayVer: string;
  gamePlayDigest: string;
}

/**
 * Lays the main file of the game's own program among the resources as well, for hosts that would rather not serve it.
 * Whatever it imports stays beside the page: no other code comes from the resources, so one digest vouches for all that does.
 */
function shipGamePlay(assets: string, res: string): SubPack {
  const name = readdirSync(assets).find((file) => file.startsWith('gamePlay-'))!;
  const code = readFileSync(join(assets, name), 'utf8').replace(
    /(\bfrom|\bimport\(?)(["`])\.\/(?=[\w.-]+\.js\2)/g,
    `$1$2${PROGRAM}`,
  );
  mkdirSync(join(res, 'js'), { recursive: true });
  writeFileSync(join(res, 'js', name), code);
  const gamePlayDigest = createHash('sha256').update(code).digest('hex');
  return { subPack: 'true', gamePlayVer: name.slice('gamePlay'.length, -'.js'.length), gamePlayDigest };
}

/** Who has a page open since before an update knows where the pictures lay on the former atlases, and asks for those. */
function nameByContent(folder: string, atlas: string): AtlasData {
  const data: AtlasData = JSON.parse(readFileSync(join(folder, atlas), 'utf8'));
  const pages = data.pages.map((page) => {
    const name = page.replace('.', `.${versionByContent(join(folder, page))}.`);
    renameSync(join(folder, page), join(folder, name));
    return name;
  });
  writeFileSync(join(folder, atlas), JSON.stringify({ ...data, pages }));
  return { ...data, pages };
}

/** Spares a first visit the schemas' many requests, each window one for its atlas, and everybody the signs that he doesn't read. */
async function lighten(res: string): Promise<void> {
  const folder = join(res, 'res/atlas/ui');
  const atlases = readdirSync(folder).filter((name) => name.endsWith('.json'));
  const lists = atlases.map((name) => [`res/atlas/ui/${name}`, nameByContent(folder, name)]);
  writeFileSync(join(res, 'res/atlas/lists.json'), JSON.stringify(Object.fromEntries(lists)));
  const schemas = readdirSync(join(res, 'protobuf')).filter((name) => name.endsWith('.proto'));
  const texts = schemas.map((name) => [`protobuf/${name}`, readFileSync(join(res, 'protobuf', name), 'utf8')]);
  writeFileSync(join(res, 'protobuf/protos.json'), JSON.stringify(Object.fromEntries(texts)));
  const fonts = await cutFonts({ root: ROOT, cache: join(ROOT, 'out/cache') });
  for (const [name, font] of Object.entries(fonts)) writeFileSync(join(res, `font/${name}.woff2`), font);
}

/**
 * Lays NAME.br beside what a first visit waits for: no server presses as hard while somebody waits. The tables are a zlib
 * stream, of which nothing could be taken off; so theirs holds a stream that only stores them. Gives how long each is when it
 * has been unpacked again.
 */
async function pressAhead(folder: string): Promise<Record<string, number>> {
  const program = readdirSync(join(folder, 'assets')).map((name) => `assets/${name}`);
  const pressed = [...program, 'res/uiCfg/ui.json', 'res/protobuf/protos.json', 'res/res/atlas/lists.json', TABLES].map(
    async (name) => {
      const bytes = readFileSync(join(folder, name));
      const loose = name === TABLES ? deflateSync(inflateSync(bytes), { level: 0 }) : bytes;
      writeFileSync(join(folder, `${name}.br`), await promisify(brotliCompress)(loose));
      return [name.replace(/^res\//, ''), loose.length] as const;
    },
  );
  return Object.fromEntries(await Promise.all(pressed));
}

/** The picture that the page shows before the program has come is the one which that will ask for: it comes only once. */
function nameFirstPicture(folder: string): void {
  const page = join(folder, 'index.html');
  const html = readFileSync(page, 'utf8');
  const named = html.replace(/(<img[^>]* src=")([^"]+)/, (_, tag, path) => {
    return `${tag}${path}?v=${versionByContent(join(folder, path))}`;
  });
  writeFileSync(page, named);
}

/** Makes the client and its resources, as they were last packed, into a folder that any web server can serve anywhere. */
export async function buildSite(place: string): Promise<SubPack> {
  const made = `${place}.new`;
  const subPack = await makeSite(made);
  takePlace(made, place);
  return subPack;
}

async function makeSite(folder: string): Promise<SubPack> {
  await build({
    root: ROOT,
    base: './',
    logLevel: 'error',
    plugins: [replaceableHost(), namedGamePlay()],
    build: {
      outDir: folder,
      emptyOutDir: true,
      // what the page needs at once is one file, and the loading screen brings the rest: there is nothing to fetch ahead
      modulePreload: false,
      rolldownOptions: { output: { codeSplitting: { groups: [{ name: 'first', tags: ['$initial'] }] } } },
    },
  });
  buildSync({
    entryPoints: [join(ROOT, 'src/engine/load/workerScript.ts')],
    bundle: true,
    outfile: join(folder, 'workers/request/index.js'),
  });
  const res = join(folder, 'res');
  cpSync(join(ROOT, 'out/res'), res, { recursive: true, filter: (path) => !path.endsWith('gallery.json') });
  await lighten(res);
  const subPack = shipGamePlay(join(folder, 'assets'), res);
  const lengths = await pressAhead(folder);
  listVersions(res, versionByContent, (path) => !path.endsWith('.br'), lengths);
  nameFirstPicture(folder);
  return subPack;
}

if (process.argv[1] && import.meta.url === pathToFileURL(process.argv[1]).href) {
  const subPack = await buildSite(join(ROOT, 'out/site'));
  writeFileSync(join(ROOT, 'out/subPack.json'), JSON.stringify(subPack, null, 2));
  console.log('The game is in out/site. How to serve it: docs/hosting.md');
}
