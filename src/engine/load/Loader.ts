import { Texture } from 'pixi.js';
import { report } from '../base/report.ts';
import { traffic } from '../net/traffic.ts';
import { SkeletonTemplate } from '../skeleton/SkeletonTemplate.ts';
import { clock } from '../time/clocks.ts';
import { type AtlasData, offeredAtlas } from './atlas.ts';
import { bordersOf, LoadedAtlas } from './LoadedAtlas.ts';
import { type Contents, type Kind, readers } from './readers.ts';
import { overHttp, type Transport } from './transport.ts';

export interface LoadOptions<K extends Kind, Owner> {
  kind: K;
  /**
   * 0 is the most urgent, 4 the least; 5 is for what nobody waits for yet. What has 6 comes only while the line is idle, and
   * begins anew if anybody needs that meanwhile.
   */
  priority?: 0 | 1 | 2 | 3 | 4 | 5 | 6;
  /** Whether the loader keeps it, so that `get` finds it until its `release`. */
  cache?: boolean;
  /** The `this` of the two calls below. */
  owner?: Owner;
  /** Gets the content, or `null` when it couldn't be loaded. */
  done?(this: Owner, content: Contents[K] | null): void;
  /** Hears the share that has arrived, from 0 to 1. */
  progress?(this: Owner, share: number): void;
}

type Waiting = LoadOptions<Kind, unknown>;

/** What somebody will ask for. */
export interface Expected {
  url: string;
  kind: Kind;
  /** Hears when it has come, or `null` if it couldn't be loaded. */
  done?(content: Contents[Kind] | null): void;
}

/** A resource on its way, with all who wait for it. */
interface Job {
  url: string;
  priority: number;
  cache: boolean;
  isAtlas: boolean;
  isHeavy: boolean;
  waiting: Waiting[];
  /** How much of each of its files has arrived, and of how many files at least. */
  shares: number[];
  files: number;
  progress: number;
  abort: AbortController;
}

/** One file of a job, waiting for its turn on the line. */
interface Request {
  job: Job;
  start(): void;
  /** Ends its journey. */
  abort: AbortController;
  /** How many bytes are still to come. */
  left: number;
}

/** After so many ms whoever shows a resource asks again for what couldn't be loaded: the net may be back. */
export const AGAIN = 10_000;
/** So many files travel at once: as many as browsers allow over plain HTTP. */
const LINES = 6;
const AHEAD = 5;
/**
 * What nobody waits for yet is asked for when no more than so many bytes are still to come, or what the line brings in a second:
 * so what is seen first comes first.
 */
const ROOM = 100_000;
/** What is there sooner, in ms, comes out of the browser's cache. */
const AT_HAND = 50;
const IDLE = 6;
const GAVE_WAY = new Error('somebody else needs the line');
/** What hasn't begun to come may be as large as that, if it is of a kind that is mostly heavy. All else is taken for so many. */
const HEAVY: readonly Kind[] = ['atlas', 'font', 'bytes'];
const FEW = 20_000;

/** Of what is equally urgent a whole atlas goes first: a window waits for it, and only a place in one for an icon. */
const placeOf = ({ priority, isAtlas }: Job) => (isAtlas ? priority - 0.5 : priority);

/**
 * Brings what the game shows, plays and reads, the most urgent first.
 *
 *     loader.load('ui/denglu/logo.png', { kind: 'image', owner: this, done: this.showLogo });
 *     loader.get('ui/denglu/logo.png');     // what was loaded and kept, also as a part of an atlas
 *
 * It answers in a later frame, never inside the call, also when it has the resource already; those who asked first hear
 * first. The first failure is reported, and each is answered with `null`; whether to try again is up to who asked.
 */
export class Loader {
  /** Goes before every relative address. */
  base = '';
  /** Has the last word on every relative address, for versions and variants; `base` is added afterwards. */
  rewrite: (url: string) => string = (url) => url;
  /** How long a file is when it has been unpacked, where it is pressed for the way and that is known. */
  lengthOf: (url: string) => number | undefined = () => undefined;
  transport: Transport = overHttp;
  /** After so many seconds in which nothing arrives a file has failed. */
  patience = 20;

  private readonly contents = new Map<string, unknown>();
  private readonly frames = new Map<string, Texture>();
  private readonly slices = new Map<string, AtlasData['slices'][string]>();
  private readonly jobs = new Map<string, Job>();
  private readonly queue: Request[] = [];
  /** What is expected and not yet on its way, in its order. */
  private readonly expected = new Map<string, Expected>();
  /** What is on its way only because it is expected. */
  private readonly ahead = new Set<string>();
  /** What couldn't be loaded so far, and was reported: lists ask for it again with every turn. */
  private readonly failed = new Set<string>();
  private readonly travelling = new Set<Request>();
  private room = ROOM;
  /** The last file couldn't be loaded. Until another has come, or for a while, nothing more is tried ahead. */
  private isLost = false;

  load<K extends Kind, Owner = undefined>(url: string, options: LoadOptions<K, Owner>): void {
    const { priority = 1, cache = true } = options;
    this.expected.delete(url);
    let job = this.jobs.get(url);
    if (!job) {
      const isAtlas = options.kind === 'atlas';
      const files = isAtlas && !offeredAtlas(url) ? 2 : 1;
      const isHeavy = HEAVY.includes(options.kind);
      const abort = new AbortController();
      job = { url, priority, cache, isAtlas, isHeavy, waiting: [], shares: [], files, progress: 0, abort };
      this.jobs.set(url, job);
      const known = this.get(url);
      if (known === undefined) this.run(job, options.kind);
      else this.settle(job, known);
    }
    job.waiting.push(options as unknown as Waiting);
    job.priority = Math.min(job.priority, priority);
    job.cache ||= cache;
  }

  /**
   * Says what will be asked for next, the soonest first. It comes while nobody waits for the line, and is kept. What the last
   * list had and this one hasn't is given up.
   */
  expect(files: readonly Expected[]): void {
    this.expected.clear();
    const listed = new Set(files.map(({ url }) => url));
    for (const url of this.ahead) {
      if (listed.has(url)) continue;
      this.ahead.delete(url);
      this.cancel(url, this.ahead);
    }
    for (const file of files) {
      if (!this.jobs.has(file.url) && this.get(file.url) === undefined) this.expected.set(file.url, file);
    }
    clock.later(this, this.next);
  }

  /** What was loaded under this address and kept, or a picture of a loaded atlas. */
  get<Content = Texture>(url: string): Content | undefined {
    return (this.contents.get(url) ?? this.frames.get(url)) as Content | undefined;
  }

  /** Keeps something else under the address of a loaded resource from now on. */
  replace(url: string, content: Contents[Kind]): void {
    if (this.contents.has(url)) this.contents.set(url, content);
  }

  /** Forgets a resource and gives back its memory. Pictures of an atlas stay as long as the atlas does. */
  release(url: string): void {
    const content = this.contents.get(url);
    this.contents.delete(url);
    if (content instanceof Texture) content.source.unload();
    else if (content instanceof SkeletonTemplate) content.dropTextures();
    else if (content instanceof LoadedAtlas) {
      for (const address of content.frames.keys()) this.frames.delete(address);
      content.unload();
    }
  }

  /** Ends a load that is on its way: nobody who waits for it is answered. With an owner, only that one gives up. */
  cancel(url: string, owner?: unknown): void {
    const job = this.jobs.get(url);
    if (!job) return;
    job.waiting = owner === undefined ? [] : job.waiting.filter((one) => one.owner !== owner);
    if (job.waiting.length) return;
    this.jobs.delete(url);
    clock.cancelAll(job);
    job.abort.abort();
  }

  /** How many resources it keeps, for whoever looks for what was left behind. */
  get kept(): number {
    return this.contents.size;
  }

  /** How many resources are on their way. */
  get pending(): number {
    return this.jobs.size;
  }

  /** Whether anybody waits for something that is on its way. */
  get isAwaited(): boolean {
    for (const { priority } of this.jobs.values()) if (priority < AHEAD) return true;
    return false;
  }

  /** Whether a picture lies on an atlas that is there. */
  isOnAtlas(url: string): boolean {
    return this.frames.has(url);
  }

  /** Whether it is on its way, or expected. */
  isBringing(url: string): boolean {
    return this.jobs.has(url) || this.expected.has(url);
  }

  private async run(job: Job, kind: Kind): Promise<void> {
    try {
      this.settle(job, await readers[kind](job.url, (url) => this.fetch(job, url)));
      if (this.isLost) this.tryAhead();
    } catch (error) {
      if (job.abort.signal.aborted) return;
      this.isLost = true;
      clock.once(AGAIN, this, this.tryAhead);
      // its other files are of no use any more
      job.abort.abort();
      if (!this.failed.has(job.url)) report(error, `loading ${job.url}`);
      this.failed.add(job.url);
      this.settle(job, null);
    }
  }

  private settle(job: Job, content: unknown): void {
    clock.alsoOnce(0, this, this.answer, job, content);
  }

  private answer(job: Job, content: unknown): void {
    if (this.jobs.get(job.url) !== job) return;
    this.jobs.delete(job.url);
    clock.cancelAll(job);
    if (content instanceof Texture) this.slice(job.url, content);
    if (content !== null && job.cache) this.keep(job.url, content);
    for (const { owner, done } of job.waiting) {
      try {
        done?.call(owner, content as never);
      } catch (error) {
        report(error, `whoever waited for ${job.url}`);
      }
    }
  }

  private keep(url: string, content: unknown): void {
    if (this.frames.get(url) === content) return;
    this.contents.set(url, content);
    if (!(content instanceof LoadedAtlas)) return;
    for (const [address, texture] of content.frames) this.frames.set(address, texture);
    for (const [address, slice] of Object.entries(content.slices)) this.slices.set(address, slice);
  }

  /** A picture too large for its atlas lies in a file of its own, but the atlas knows how it stretches. */
  private slice(url: string, texture: Texture): void {
    const slice = this.slices.get(url);
    if (slice) Object.assign(texture, { defaultBorders: bordersOf(slice) });
  }

  private fetch(job: Job, url: string): Promise<Uint8Array<ArrayBuffer>> {
    const index = job.shares.push(0) - 1;
    return new Promise((resolve, reject) => {
      const request: Request = {
        job,
        abort: new AbortController(),
        left: 0,
        start: () => {
          request.abort = new AbortController();
          request.left = job.isHeavy ? ROOM : FEW;
          this.travelling.add(request);
          this.carry(request, url, index)
            .then(resolve, (error) => {
              // it waits for its turn once more
              if (request.abort.signal.reason === GAVE_WAY) this.queue.push(request);
              else reject(error);
            })
            .finally(() => {
              this.travelling.delete(request);
              this.next();
            });
        },
      };
      this.queue.push(request);
      // at the end of the frame, so that the most urgent of all that it asks for goes first
      clock.later(this, this.next);
    });
  }

  /** Starts what is most urgent, as long as there is a free line, and then what is expected. */
  private next(): void {
    for (;;) {
      if (!this.queue.some(({ job }) => job.priority < IDLE)) this.sendForExpected();
      if (!this.queue.length) return;
      let first = 0;
      this.queue.forEach(({ job }, i) => {
        if (placeOf(job) < placeOf(this.queue[first]!.job)) first = i;
      });
      const { priority } = this.queue[first]!.job;
      if (priority === AHEAD && !this.hasRoom) return;
      if (priority === IDLE && this.travelling.size) return;
      if (priority < IDLE) this.stopIdlers();
      if (this.travelling.size >= LINES) return;
      const [request] = this.queue.splice(first, 1);
      if (!request!.job.abort.signal.aborted) request!.start();
    }
  }

  private stopIdlers(): void {
    for (const { job, abort } of this.travelling) if (job.priority === IDLE) abort.abort(GAVE_WAY);
  }

  private get hasRoom(): boolean {
    let left = 0;
    for (const request of this.travelling) if (request.job.priority < IDLE) left += request.left;
    return left < this.room;
  }

  private tryAhead(): void {
    this.isLost = false;
    this.next();
  }

  private sendForExpected(): void {
    const { ahead } = this;
    const [file] = this.expected.values();
    if (!file || this.isLost || !this.hasRoom) return;
    const { url, kind } = file;
    const done = (content: Contents[Kind] | null) => {
      ahead.delete(url);
      file.done?.(content);
    };
    ahead.add(url);
    this.load(url, { kind, priority: AHEAD, owner: ahead, done });
  }

  /**
   * Silence is counted in ticks of a second rather than by the clock's time: a page that comes back from the background
   * after a minute would otherwise give up files that have long arrived.
   */
  private async carry(request: Request, url: string, index: number): Promise<Uint8Array<ArrayBuffer>> {
    const { job, abort } = request;
    const giveUp = () => abort.abort(job.abort.signal.reason);
    job.abort.signal.addEventListener('abort', giveUp);
    const start = clock.now;
    let silent = 0;
    let come = 0;
    let carried = 0;
    const watch = () => {
      if (++silent >= this.patience) abort.abort(new Error(`nothing has arrived for ${this.patience} s`));
    };
    clock.loop(1000, abort, watch);
    try {
      return await this.transport(this.addressOf(url), abort.signal, (length, stated) => {
        const whole = this.lengthOf(url) ?? stated;
        const onTheWay = (bytes: number) => (Number.isFinite(stated) ? (bytes * stated) / whole : bytes);
        silent = 0;
        come += length;
        carried += onTheWay(length);
        traffic.received += onTheWay(length);
        request.left = onTheWay(Math.max(0, whole - come));
        clock.later(this, this.next);
        this.arrived(job, index, Math.min(0.99, come / whole));
      });
    } finally {
      const ms = clock.now - start;
      if (ms > AT_HAND) this.room = Math.max(this.room, (carried / ms) * 1000);
      clock.cancelAll(abort);
      job.abort.signal.removeEventListener('abort', giveUp);
      this.arrived(job, index, 1);
    }
  }

  private arrived(job: Job, index: number, share: number): void {
    job.shares[index] = share;
    if (this.jobs.get(job.url) === job) clock.once(0, job, tellProgress);
  }

  /** Where a path is really fetched from. */
  addressOf(url: string): string {
    return /^(\w+:|\/\/)/.test(url) ? url : this.base + this.rewrite(url);
  }
}

/** Never goes back, although an atlas learns of its pages only on the way. */
function tellProgress(this: Job): void {
  const share = this.shares.reduce((sum, one) => sum + one, 0) / Math.max(this.files, this.shares.length);
  if (share <= this.progress) return;
  this.progress = share;
  for (const { owner, progress } of this.waiting) progress?.call(owner, share);
}

export const loader = new Loader();
