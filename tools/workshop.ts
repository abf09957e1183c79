import { resolve } from 'node:path';
import { createServer, type ViteDevServer } from 'vite';
import { createWorld, type World, type WorldOptions } from '../world/server/index.ts';

/**
 * A world to play in, with the client as its sources have it at the moment: what is saved shows at once, layouts without
 * a reload.
 */
export async function openWorkshop(options: Omit<WorldOptions, 'site'> = {}): Promise<World> {
  let dev: ViteDevServer | undefined;
  const world = await createWorld({ ...options, site: (request, response) => dev?.middlewares(request, response) });
  dev = await createServer({
    root: resolve(import.meta.dirname, '..'),
    appType: 'mpa',
    logLevel: 'warn',
    server: { middlewareMode: { server: world.http }, ws: { server: world.http } },
  });
  const close = world.close;
  world.close = async () => {
    await dev.close();
    await close();
  };
  return world;
}
