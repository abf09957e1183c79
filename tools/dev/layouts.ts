import { resolve } from 'node:path';
import type { Plugin } from 'vite';

const CLIENT = '/tools/dev/layouts-client.ts';

/** Shows a saved layout in the running game at once, without a reload. */
export function layouts(): Plugin {
  return {
    name: 'layouts',
    apply: 'serve',
    transformIndexHtml: () => [{ tag: 'script', attrs: { type: 'module', src: CLIENT }, injectTo: 'head' }],
    configureServer(server) {
      const folder = resolve(server.config.root, 'src/gamePlay/ui');
      server.watcher.add(folder);
      server.watcher.on('change', async (file) => {
        if (!file.startsWith(folder) || !file.endsWith('.xml')) return;
        const { compileLayout } = await import('../pack/layouts.ts');
        try {
          server.ws.send('layout', compileLayout(file));
        } catch (error) {
          server.config.logger.error(error instanceof Error ? error.message : String(error));
        }
      });
    },
  };
}
