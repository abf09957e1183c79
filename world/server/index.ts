import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { resolve } from 'node:path';
import { addressOf } from '#game/kyr/bootstrap/addressOf';
import { Faults } from './Faults.ts';
import { attachGame, type GameServer } from './game/index.ts';
import { signOf } from './game/login.ts';
import { FileServer } from './resources.ts';
import { Store } from './Store.ts';
import { versionList } from './versions.ts';
import { serveWeb } from './web/index.ts';

export interface WorldOptions {
  /** 0, the default, takes any free one. */
  port?: number;
  host?: string;
  /** What the resource server serves. */
  res?: string;
  /** What answers every other address: a folder with the built client, or a handler such as a dev server. */
  site?: string | ((request: IncomingMessage, response: ServerResponse) => void);
  /** Where players and accounts are kept between runs; without it they last as long as the world. */
  save?: string;
  /** Launch arguments beside the usual ones. */
  args?: Record<string, string>;
  log?: (text: string) => void;
}

/** A running world: resources, web services and the game server, all behind one address. */
export interface World {
  /** Ends with a slash. */
  url: string;
  http: Server;
  game: GameServer;
  store: Store;
  /** Lets any answer go wrong. */
  faults: Faults;
  /** The milestones and the errors that clients have reported. */
  statistics: Record<string, string>[];
  errors: string[];
  log(text: string): void;
  /** With what a client starts in order to play here under this name. It may know the world by another address. */
  launchArguments(username: string, address?: string): Record<string, string>;
  close(): Promise<void>;
}

/**
 * Starts a world in this process.
 *
 *     const world = await createWorld({});
 *     world.faults.set('/api/getVer.php', 'refuse');
 */
export async function createWorld(options: WorldOptions = {}): Promise<World> {
  const { port = 0, host = '127.0.0.1', res = resolve(import.meta.dirname, '../../out/res'), site, log } = options;
  const files = new FileServer(res);
  const client = typeof site === 'string' ? new FileServer(site) : undefined;
  const http = createServer((request, response) => {
    const [path = '', query] = request.url!.split('?');
    world.faults.pass(path, response, () => {
      answer(path, new URLSearchParams(query), request, response).catch((error) => {
        world.log(`${path}: ${error instanceof Error ? error.stack : error}`);
        if (!response.headersSent) response.writeHead(500);
        response.end();
      });
    });
  });

  async function answer(path: string, query: URLSearchParams, request: IncomingMessage, response: ServerResponse) {
    if (path === '/res/resCfg/resCfg') {
      response.writeHead(200, { 'cache-control': 'no-cache' }).end(versionList(res));
    } else if (path.startsWith('/res/')) {
      if (!(await files.serve(path.slice('/res/'.length), query, request, response))) notFound(response);
    } else if (!(await serveWeb(world, path, query, request, response))) {
      if (typeof site === 'function') site(request, response);
      else if (!(await client?.serve(path === '/' ? 'index.html' : path.slice(1), query, request, response))) {
        notFound(response);
      }
    }
  }

  await new Promise<void>((listening, failed) => http.once('error', failed).listen(port, host, listening));
  const url = `http://${host}:${(http.address() as AddressInfo).port}/`;
  const store = new Store(options.save);
  const say = log ?? (() => {});
  const world: World = {
    url,
    http,
    store,
    game: attachGame(http, { store, log: say }),
    faults: new Faults(),
    statistics: [],
    errors: [],
    log: say,
    launchArguments: (username, address = url) => ({
      cver: 'WEB',
      res: `${address}res/`,
      cp_pfAPIHost: `${address}api`,
      errorLogURL: `${address}errorlog`,
      statisticsURL: `${address}statistics`,
      storageUrl: `${address}storage`,
      testAPIPath: `${address}testpay`,
      noticeHost: address,
      noticeName: 'web_notice.txt',
      用户协议: 'user',
      隐私政策: 'privacy',
      loadUI: 'true',
      urlVal: addressOf(address, { gameid: 1, username, sign: signOf(store, username), agent: 'web', cm: 1 }),
      ...options.args,
    }),
    async close() {
      world.game.close();
      store.save();
      http.closeAllConnections();
      await new Promise((closed) => http.close(closed));
    },
  };
  return world;
}

const notFound = (response: ServerResponse) => response.writeHead(404).end();
