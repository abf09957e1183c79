import { setMaxListeners } from 'node:events';
import { existsSync, readFileSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { brotliCompressSync, brotliDecompressSync, constants } from 'node:zlib';
import { Game, type PageOptions } from '../harness/Game.ts';
import { openWorld, type TestWorld } from '../harness/World.ts';

/** A weak phone's line: so many bytes a ms, and so many ms before an answer begins. */
const SPEED = 100;
const LATENCY = 400;
/** What an answer weighs that is no file. */
const WORDS = 500;
const FRAME = 16;
/** So often, in ms, a client hears of what has come of a file. */
const PIECE = 200;

/** An answer on its way. */
class Load {
  left: number;
  private told: number;
  private tell?: () => void;

  constructor(
    readonly path: string,
    readonly weight: number,
    readonly asked: number,
    private readonly signal?: AbortSignal | null,
  ) {
    this.left = weight;
    this.told = weight;
  }

  /** Comes when there is more of it, and says which share of all that is. */
  async more(): Promise<number> {
    if (this.left && this.told === this.left) {
      await new Promise<void>((tell, fail) => {
        this.tell = tell;
        this.signal?.addEventListener('abort', () => fail(this.signal!.reason));
      });
    }
    this.told = this.left;
    return 1 - this.left / (this.weight || 1);
  }

  arrived(): void {
    this.tell?.();
  }
}

async function* piecesOf(bytes: Uint8Array, load: Load) {
  for (let given = 0; given < bytes.length; ) {
    const end = Math.floor((await load.more()) * bytes.length);
    yield bytes.subarray(given, end);
    given = end;
  }
}

/** What a first visit gets over a slow line. Only that takes time, and all that is on its way shares it: so it always takes as long. */
export class SlowLine {
  /** In ms, since the page was asked for. */
  now = 0;
  /** What has come, and when: the latest last. */
  readonly log: { path: string; weight: number; asked: number; came: number }[] = [];
  readonly site: string;
  private readonly loads = new Set<Load>();
  /** What the browser has kept. */
  private readonly cache = new Set<string>();

  constructor(site: string) {
    this.site = site;
  }

  advance(ms: number): void {
    for (const end = this.now + ms; this.now < end; this.now++) {
      const running = [...this.loads].filter(({ asked }) => asked + LATENCY <= this.now);
      for (const load of running) {
        load.left = Math.max(0, load.left - SPEED / running.length);
        if (load.left && this.now % PIECE) continue;
        if (!load.left) {
          this.loads.delete(load);
          const { path, weight, asked } = load;
          this.log.push({ path, weight, asked, came: this.now });
        }
        load.arrived();
      }
    }
  }

  ask(address: string, signal?: AbortSignal | null): Load {
    const path = address.replace(/\?.*/, '');
    const kept = this.cache.has(address);
    const load = new Load(path, kept ? 0 : this.weigh(path), this.now - (kept ? LATENCY : 0), signal);
    this.loads.add(load);
    if (/\?v=|-[\w-]{8}\.js$/.test(address)) this.cache.add(address);
    if (signal) setMaxListeners(0, signal);
    signal?.addEventListener('abort', () => {
      if (this.loads.delete(load)) this.cache.delete(address);
    });
    return load;
  }

  /** What a browser makes of a file that was pressed for the way beforehand. */
  unpack(path: string): Uint8Array | undefined {
    const file = join(this.site, `${path}.br`);
    return existsSync(file) ? new Uint8Array(brotliDecompressSync(readFileSync(file))) : undefined;
  }

  /** As it goes over the line: pressed, where that makes it shorter. */
  private weigh(path: string): number {
    const file = join(this.site, path);
    if (!existsSync(file)) return WORDS;
    if (existsSync(`${file}.br`)) return statSync(`${file}.br`).size;
    const bytes = readFileSync(file);
    if (/\.(jpg|png|webp|mp3|woff2)$/.test(path)) return bytes.length;
    const pressed = brotliCompressSync(bytes, { params: { [constants.BROTLI_PARAM_QUALITY]: 5 } });
    return Math.min(bytes.length, pressed.length);
  }
}

/** Opens the built page there. Gives the game as soon as its program runs. */
export async function openOnLine(line: SlowLine, options: PageOptions = {}): Promise<Game> {
  const { site } = line;
  const world = await openWorld({ site, res: join(site, 'res') });
  const html = readFileSync(join(site, 'index.html'), 'utf8');
  const whole = (...files: string[]) => {
    const loads = files.map((file) => line.ask(file));
    while (loads.some(({ left }) => left)) line.advance(FRAME);
  };
  whole('index.html');
  for (const [, picture] of html.matchAll(/<img[^>]* src="([^"]+)"/g)) line.ask(picture!);
  whole(...Array.from(html.matchAll(/<script[^>]* src="(?:\.\/)?([^"]+)"/g), ([, file]) => file!));
  const [, list] = /gamePlayFiles = (\[\[.*?\]\])/.exec(html)!;
  const gamePlayFiles = (JSON.parse(list!) as [string, number][]).map(([file, size]) => ({
    url: world.url + file,
    size,
  }));
  const { username = 'anna', args } = options;
  return Game.open(slowed(world, line), {
    page: () => ({ gameArgs: { ...world.launchArguments(username), ...args }, gamePlayFiles }),
    ahead: true,
    ...options,
  });
}

function slowed(world: TestWorld, line: SlowLine): TestWorld {
  const { network, frame } = world;
  const fetch: typeof network.fetch = async (address, options) => {
    const { pathname, search } = new URL(address);
    const load = line.ask(pathname.slice(1) + search, options?.signal);
    const reply = await network.fetch(address, options);
    if (/^\/(res|assets)\//.test(pathname)) {
      const pieces = piecesOf(line.unpack(load.path) ?? new Uint8Array(await reply.arrayBuffer()), load);
      const headers = new Headers({ 'content-length': String(load.weight) });
      const { ok, status } = reply;
      return { ok, status, headers, body: { getReader: () => ({ read: () => pieces.next() }) } } as unknown as Response;
    }
    while ((await load.more()) < 1);
    return reply;
  };
  // what the game server says is short
  world.game.faults.delay = LATENCY;
  return Object.assign(world, {
    network: Object.assign(Object.create(network), { fetch }),
    frame(ms: number) {
      line.advance(ms);
      return frame(ms);
    },
  });
}
