import { cpSync, mkdirSync, writeFileSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import { buildSync } from 'esbuild';
import { build, type Plugin } from 'vite';
import { versionByContent, versionList } from '../world/server/versions.ts';

const ROOT = resolve(import.meta.dirname, '..');
const WORLD_HOST = 'world/page/host.ts';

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

/** Names the game's own program in the page, so that the loading screen can fetch it and show how far that is. */
function namedGamePlay(): Plugin {
  return {
    name: 'named-game-play',
    transformIndexHtml: {
      order: 'post',
      handler(_html, { bundle = {} }) {
        const files = Object.values(bundle)
          .filter((file) => file.type === 'chunk' && file.facadeModuleId?.endsWith('/gamePlay/gamePlay.ts'))
          .map(({ fileName }) => fileName);
        const children = `gamePlayFiles = ${JSON.stringify(files)}.map((file) => new URL(file, document.baseURI).href)`;
        return [{ tag: 'script', children, injectTo: 'head' }];
      },
    },
  };
}

/** Makes the client and its resources, as they were last packed, into a folder that any web server can serve anywhere. */
export async function buildSite(folder: string): Promise<void> {
  await build({
    root: ROOT,
    base: './',
    logLevel: 'error',
    plugins: [replaceableHost(), namedGamePlay()],
    build: { outDir: folder, emptyOutDir: true },
  });
  const res = join(folder, 'res');
  cpSync(join(ROOT, 'out/res'), res, { recursive: true, filter: (path) => !path.endsWith('gallery.json') });
  const versions = versionList(res, versionByContent);
  mkdirSync(join(res, 'resCfg'), { recursive: true });
  writeFileSync(join(res, 'resCfg/resCfg'), versions);
}

if (process.argv[1] && import.meta.url === pathToFileURL(process.argv[1]).href) {
  await buildSite(join(ROOT, 'out/site'));
  console.log('The game is in out/site. How to serve it: docs/hosting.md');
}
