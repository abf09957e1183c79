import { createServer, type IncomingMessage, type RequestListener, type Server, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { resolve } from 'node:path';
import { addressOf } from '#game/kyr/bootstrap/addressOf';
import { passOf, signOf } from './accounts.ts';
import { claim } from './claim.ts';
import { Faults } from './Faults.ts';
import { openDoor, type SocketHandler } from './game/door.ts';
import { GameServer } from './game/index.ts';
import { logLines } from './logLines.ts';
import { FileServer, fileOf } from './resources.ts';
import { SideDoor } from './SideDoor.ts';
import { Store } from './Store.ts';
import { realTime, type Time } from './Time.ts';
import { Visitors } from './Visitors.ts';
import { type Asked, readAddress, serveWeb } from './web/index.ts';
import { GAME_ID } from './web/storage.ts';

/** Where the players of this machine are kept. */
export const SAVE = resolve(import.meta.dirname, '../../out/players.db');

export interface WorldOptions {
  /** 0, the default, takes any free one. */
  port?: number;
  /** The address to listen on. Without it the world stays on this machine; "0.0.0.0" opens it to all its networks. */
  host?: string;
  /** By what players know the world, with a slash at its end, when that isn't the address by which it is asked. */
  address?: string;
  /** What the resource server serves. */
  res?: string;
  /** Waits for a file of it that is still being made. */
  bring?: (path: string) => Promise<void>;
  /** Whoever serves it, from an earlier world: it remembers what it has read. */
  files?: FileServer;
  /** What answers every other address: a folder with the built client, or a handler such as a dev server. */
  site?: string | ((request: IncomingMessage, response: ServerResponse) => void);
  /** What takes the sockets that aren't the game's. */
  siteSockets?: SocketHandler;
  /** Whoever asks is a stranger, even on this machine: nobody gets an account by its name, and nobody fills the log. */
  hosted?: boolean;
  /** The header in which a proxy says whose question it passes on. */
  visitorHeader?: string;
  /** Where players and accounts are kept between runs; without it they last as long as the world. */
  save?: string;
  /** Of all chance in the game. */
  seed?: number;
  /** Launch arguments beside the usual ones. */
  args?: Record<string, string>;
  log?: (text: string) => void;
  /** The machine's, unless another one is given. */
  time?: Time;
  /** Hears of whatever goes wrong in the world itself, beside the log. */
  onError?: (error: unknown) => void;
}

/** A running world: resources, web services and the game server, all behind one address. */
export interface World extends Pick<WorldOptions, 'address'> {
  /** Ends with a slash. */
  url: string;
  http: Server;
  game: GameServer;
  store: Store;
  visitors: Visitors;
  /** What accounts without a role have asked it to remember, the oldest first. */
  strangers: Map<string, string>;
  /** Tells who sits at this machine. */
  sideDoor?: SideDoor;
  /** Lets any answer go wrong, but for those of a hosted world. */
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
  const files = options.files ?? new FileServer(res, options.save);
  const client = typeof site === 'string' ? new FileServer(site, options.save) : undefined;
  const serve: RequestListener = (request, response) => {
    // an earlier answer is still due on this line: whoever doesn't wait for it is no browser, and could ask for anything at once
    if (!response.socket) {
      request.socket.destroy();
      return;
    }
    const asked = readAddress(request.url!);
    const { path } = asked;
    const reply = () =>
      answer(asked, request, response).catch((error) => {
        world.log(`${path}: ${error instanceof Error ? error.stack : error}`);
        options.onError?.(error);
        if (!response.headersSent) response.writeHead(500);
        response.end();
      });
    // whatever strangers ask for would be remembered
    if (options.hosted) reply();
    else world.faults.pass(path, response, reply);
  };
  const http = createServer(serve);

  async function answer(asked: Asked, request: IncomingMessage, response: ServerResponse) {
    const { path, query } = asked;
    if (path.startsWith('/res/')) {
      const file = fileOf(path.slice('/res/'.length));
      await options.bring?.(file);
      if (!(await files.serve(file, query, request, response))) notFound(response);
    } else if (!(await serveWeb(world, asked, request, response))) {
      if (typeof site === 'function') site(request, response);
      else if (!(await client?.serve(path === '/' ? 'index.html' : fileOf(path.slice(1)), query, request, response))) {
        notFound(response);
      }
    }
  }

  const time = options.time ?? realTime;
  const say = logLines(log ?? (() => {}), time, options.hosted ? undefined : Infinity);
  const release = options.save ? await claim(options.save) : undefined;
  let store: Store | undefined;
  let sideDoor: SideDoor | undefined;
  try {
    store = options.save ? await Store.open(options.save, say) : new Store();
    sideDoor = options.hosted ? undefined : await SideDoor.open(http, nameOf(host), serve);
    await new Promise<void>((listening, failed) => http.once('error', failed).listen(port, host, listening));
  } catch (error) {
    sideDoor?.close();
    store?.close();
    release?.();
    throw error;
  }
  // from here on somebody may ask, so nothing is waited for until the world is there
  const url = urlOf(host, (http.address() as AddressInfo).port);
  const game = new GameServer({ store, log: say, time, seed: options.seed, onError: options.onError });
  const visitors = new Visitors(time, options.visitorHeader);
  openDoor(http, game, visitors, options.siteSockets);
  const world: World = {
    url,
    address: options.address,
    http,
    store,
    game,
    visitors,
    strangers: new Map(),
    sideDoor,
    faults: new Faults(),
    statistics: [],
    errors: [],
    log: say,
    launchArguments: (username, address = url) => ({ ...argumentsFor(store, username, address), ...options.args }),
    async close() {
      const closed = new Promise((done) => http.close(done));
      sideDoor?.close();
      game.close();
      http.closeAllConnections();
      try {
        await Promise.all([closed, store.saved()]);
      } finally {
        store.close();
        release?.();
      }
    },
  };
  return world;
}

/** What tells a client who plays, and where everything is. */
function argumentsFor(store: Store, username: string, address: string): Record<string, string> {
  const own = `${address}for/${passOf(store, username)}/`;
  return {
    cver: 'WEB',
    res: `${address}res/`,
    cp_pfAPIHost: `${own}api`,
    errorLogURL: `${address}errorlog`,
    statisticsURL: `${address}statistics`,
    reportKey: 'lanterns',
    storageUrl: `${own}storage`,
    commentURL: `${own}comments`,
    testAPIPath: `${own}testpay`,
    noticeHost: address,
    noticeName: 'web_notice.txt',
    用户协议: 'user',
    隐私政策: 'privacy',
    loadUI: 'true',
    icon2Atlas: 'true',
    recharge: 'true',
    guide: 'true',
    urlVal: addressOf(address, { gameid: GAME_ID, username, sign: signOf(store, username), agent: 'web', cm: 1 }),
  };
}

/** How long a world may take to close, in ms. All that it has confirmed is on the disk anyway. */
const PATIENCE = 5000;

/** Ctrl-C and its like close the world in order, and then end the process. */
export function closeOnSignal(world: World): void {
  let closing = false;
  const end = (status: number) => {
    // a terminal tells this process, and so does the one that started it
    if (closing) return;
    closing = true;
    setTimeout(() => process.exit(1), PATIENCE);
    world.close().then(
      () => process.exit(status),
      () => process.exit(1),
    );
  };
  for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, () => end(0));
  // whoever has started it is gone, and nobody else would end it
  process.on('disconnect', () => end(0));
  world.store.onLost = () => end(1);
}

const nameOf = (host: string) => (host === '0.0.0.0' || host === '::' ? '127.0.0.1' : host);

/** By what this machine reaches a server that listens there. */
export function urlOf(host: string, port: number): string {
  const name = nameOf(host);
  return `http://${name.includes(':') ? `[${name}]` : name}:${port}/`;
}

const notFound = (response: ServerResponse) => response.writeHead(404).end();
