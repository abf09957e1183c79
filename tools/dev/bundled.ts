import { join, sep } from 'node:path';
import { type BuildContext, type BuildFailure, context } from 'esbuild';
import type { Plugin } from 'vite';

const MAIN = '/src/start/main.ts';
export const BUNDLE = '/@bundled/game.js';
/** Files that are saved within so many ms of each other make one bundle. */
const PAUSE = 50;

interface Bundle {
  program: string;
  map?: Uint8Array;
}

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

  async function bundle(): Promise<Bundle> {
    try {
      const { outputFiles = [] } = await (await bundler!).rebuild();
      const [program, map] = ['.js', '.map'].map((end) => outputFiles.find(({ path }) => path.endsWith(end)));
      return { program: program!.text, map: map!.contents };
    } catch (error) {
      const { errors: [first] = [], message } = error as Partial<BuildFailure>;
      const fault = { message, stack: first?.location?.lineText ?? '' };
      const overlay = `document.body.append(new ErrorOverlay(${JSON.stringify(fault)}));`;
      return { program: `import { ErrorOverlay } from '/@vite/client'; ${overlay}` };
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
      let latest = bundle();
      let waiting: NodeJS.Timeout | undefined;
      async function renew(): Promise<void> {
        const former = latest;
        latest = former.then(bundle);
        const [before, now] = await Promise.all([former, latest]);
        // a saved layout has its class written anew, and mostly that changes no more than types
        if (now.program !== before.program) ws.send({ type: 'full-reload' });
      }
      watcher.on('all', (_, file) => {
        if (!file.startsWith(join(root, 'src') + sep) || !file.endsWith('.ts')) return;
        clearTimeout(waiting);
        waiting = setTimeout(renew, PAUSE);
      });
      middlewares.use(async ({ url }, response, next) => {
        const isMap = url === `${BUNDLE}.map`;
        if (url !== BUNDLE && !isMap) return next();
        const { program, map } = await latest;
        const type = isMap ? 'application/json' : 'text/javascript; charset=utf-8';
        response.writeHead(200, { 'content-type': type, 'cache-control': 'no-store' }).end(isMap ? map : program);
      });
    },
    closeBundle: async () => (await bundler)?.dispose(),
  };
}
