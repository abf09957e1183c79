import { resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import type { Plugin } from 'vite';
import { BUNDLE } from './bundled.ts';

const CLIENT = '/tools/dev/layouts-client.ts';

/** Shows a saved layout in the running game at once, without a reload. */
export function layouts(): Plugin {
  return {
    name: 'layouts',
    apply: 'serve',
    // the bundled game has an engine of its own, and listens by itself
    transformIndexHtml: (html) =>
      html.includes(BUNDLE) ? [] : [{ tag: 'script', attrs: { type: 'module', src: CLIENT }, injectTo: 'head' }],
    configureServer(server) {
      const folder = resolve(server.config.root, 'src/gamePlay/ui');
      server.watcher.add(folder);
      server.watcher.on('change', async (file) => {
        if (!file.startsWith(folder) || !file.endsWith('.xml')) return;
        // by its address: Vite would otherwise pack it into its settings, where it doesn't find the pictures
        const compiler = pathToFileURL(resolve(server.config.root, 'tools/pack/layouts.ts')).href;
        const { compileLayout } = await import(compiler);
        try {
          server.ws.send('layout', await compileLayout(file));
        } catch (error) {
          server.config.logger.error(error instanceof Error ? error.message : String(error));
        }
      });
    },
  };
}
