import { basename, join, sep } from 'node:path';
import { type BuildContext, type BuildFailure, context } from 'esbuild';
import type { Plugin } from 'vite';

const MAIN = '/src/start/main.ts';
export const BUNDLE = '/@bundled/game.js';

/** The game, and what shows it a saved layout. */
const ENTRY = `
import { createHotContext } from '/@vite/client';
import { replaceViews } from '#engine';
import '.${MAIN}';
createHotContext('${BUNDLE}').on('layout', replaceViews);`;

/**
 * Hands the game to the page as one file, made anew when a source has been saved. Module by module, a browser would need
 * longer for its thousands of files than the game waits for its program.
 */
export function bundled(): Plugin {
  let bundler: Promise<BuildContext> | undefined;
  /** The program and its source map, by their names. */
  let files: Promise<Map<string, Uint8Array | string>> | undefined;

  async function bundle(): Promise<Map<string, Uint8Array | string>> {
    try {
      const { outputFiles = [] } = await (await bundler!).rebuild();
      return new Map(outputFiles.map(({ path, contents }) => [basename(path), contents]));
    } catch (error) {
      const { errors: [first] = [], message } = error as Partial<BuildFailure>;
      const fault = { message, stack: first?.location?.lineText ?? '' };
      const overlay = `document.body.append(new ErrorOverlay(${JSON.stringify(fault)}));`;
      return new Map([[basename(BUNDLE), `import { ErrorOverlay } from '/@vite/client'; ${overlay}`]]);
    }
  }

  return {
    name: 'bundled',
    apply: 'serve',
    transformIndexHtml: {
      order: 'pre',
      handler: (html) => html.replace(`src="${MAIN}"`, `vite-ignore src="${BUNDLE}"`),
    },
    configureServer({ config: { root }, middlewares, watcher, ws }) {
      bundler = context({
        stdin: { contents: ENTRY, resolveDir: root },
        absWorkingDir: root,
        outfile: join(root, BUNDLE),
        write: false,
        bundle: true,
        format: 'esm',
        target: 'es2022',
        external: ['/@vite/client'],
        keepNames: true,
        sourcemap: true,
      });
      files = bundle();
      watcher.on('all', (_, file) => {
        if (!file.startsWith(join(root, 'src') + sep) || !/(?<!\.test)\.ts$/.test(file)) return;
        files = undefined;
        ws.send({ type: 'full-reload' });
      });
      middlewares.use(async ({ url = '' }, response, next) => {
        if (!url.startsWith(BUNDLE)) return next();
        files ??= bundle();
        const file = (await files).get(basename(url));
        if (!file) return next();
        const type = url.endsWith('.map') ? 'application/json' : 'text/javascript; charset=utf-8';
        response.writeHead(200, { 'content-type': type, 'cache-control': 'no-store' }).end(file);
      });
    },
    closeBundle: async () => (await bundler)?.dispose(),
  };
}
