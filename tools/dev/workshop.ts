import { createServer as createHttpServer } from 'node:http';
import { basename, resolve } from 'node:path';
import { createServer, type ViteDevServer } from 'vite';
import { WebSocketServer } from 'ws';
import { createWorld, SAVE, type World, type WorldOptions } from '../../world/server/index.ts';
import { bundled } from './bundled.ts';

/** What the dev server keeps to itself unless it is told otherwise. */
const PRIVATE = ['.env', '.env.*', '*.{crt,pem,key,p12,pfx,cer,der}', '.npmrc', '.yarnrc.yml', '**/.git/**'];

/**
 * A world to play in, with the client as its sources have it at the moment: what is saved shows at once, layouts without
 * a reload.
 */
export async function openWorkshop(options: Omit<WorldOptions, 'site' | 'siteSockets'> = {}): Promise<World> {
  let dev: ViteDevServer | undefined;
  // it never listens: the world hands it the sockets that aren't the game's
  const updates = createHttpServer();
  const pings = new WebSocketServer({ noServer: true, maxPayload: 1 });
  const world = await createWorld({
    ...options,
    site(request, response) {
      // such as "/__open-in-editor"
      const isTool = request.url!.includes('/__');
      const location = isTool && world.sideDoor?.wayFor(request);
      if (!dev) response.writeHead(503).end();
      else if (!isTool || world.sideDoor?.knows(request)) dev.middlewares(request, response);
      else if (location) response.writeHead(307, { location }).end();
      else response.writeHead(403).end();
    },
    siteSockets(request, socket, head) {
      // the dev server takes a ping from anybody and doesn't hear its errors: one bad frame would end the process
      if (request.headers['sec-websocket-protocol'] !== 'vite-ping') updates.emit('upgrade', request, socket, head);
      else pings.handleUpgrade(request, socket, head, (ping) => ping.on('error', () => {}).close());
    },
  });
  // it serves every file of the project, and a save holds all accounts and the key of their signs
  const saves = [SAVE, options.save ?? SAVE].map((file) => `${basename(file)}*`);
  dev = await createServer({
    root: resolve(import.meta.dirname, '../..'),
    appType: 'mpa',
    plugins: [bundled()],
    logLevel: 'warn',
    server: { middlewareMode: { server: world.http }, ws: { server: updates }, fs: { deny: [...PRIVATE, ...saves] } },
  });
  const close = world.close;
  world.close = async () => {
    await Promise.all([dev.close(), close()]);
  };
  return world;
}
