/*
 * Drives a Loader with a hand-made transport and a clock that moves when told to, so that the
 * order of requests and answers can be checked step by step. Each test loads addresses, lets a
 * frame pass so that requests go out, settles chosen files through `line.files`, and lets another
 * frame pass for the answers. What was asked for gathers in `line.asked`, what was answered in
 * `heard`, and reported failures in `errors`. A file can be settled only after the frame that
 * sends for it, since its entry doesn't exist before.
 */
import { beforeEach, expect, test } from 'vitest';
import { type AtlasData, advance, type Kind, Loader, offerAtlases, onError, startHeadless } from '#engine';

startHeadless();

const PNG = Uint8Array.from(
  atob('iVBORw0KGgoAAAANSUhEUgAAAAQAAAACCAYAAAB/qH1jAAAAEklEQVR42mP43+DwHxkzoAsAAHYhFfGNk3Y3AAAAAElFTkSuQmCC'),
  (sign) => sign.charCodeAt(0),
);
/**
 * A frame tells its page, x, y, width and height; a slice tells top, right, bottom and left.
 * `large.png` has a slice but no frame, as it lies in a file of its own.
 */
const ATLAS = {
  pages: ['page.webp'],
  frames: { 'ui/a/window.png': [0, 1, 0, 2, 2], 'ui/a/dot.png': [0, 0, 0, 1, 1] },
  slices: { 'ui/a/window.png': [1, 2, 3, 4], 'ui/a/large.png': [5, 6, 7, 8] },
};

/** A line whose files arrive when the test says so. */
class Line {
  readonly asked: string[] = [];
  /**
   * By full address, after `base` and `rewrite`. Asking again for the same address overwrites the
   * entry, so a test then settles the newer journey.
   */
  readonly files = new Map<string, { arrive(content: unknown): void; fail(): void; trickle(length: number): void }>();

  readonly transport: Loader['transport'] = (address, signal, arrived) => {
    this.asked.push(address);
    return new Promise((resolve, reject) => {
      // Rejecting with the signal's own reason matters: by it the loader tells a file that gave
      // way, and is queued again, from one that failed.
      signal.addEventListener('abort', () => reject(signal.reason));
      this.files.set(address, {
        // `PNG` is recognised by identity and goes out as it is; any other content becomes JSON
        // text.
        arrive: (content) => resolve(content === PNG ? PNG : new TextEncoder().encode(JSON.stringify(content))),
        fail: () => reject(new Error('404')),
        trickle: (length) => arrived(length, 1000),
      });
    });
  };
}

let line: Line;
let loader: Loader;
let heard: string[];
let errors: string[];

beforeEach(() => {
  line = new Line();
  loader = new Loader();
  loader.transport = line.transport;
  heard = [];
  errors = [];
  onError((error, during) => errors.push(`${during}: ${(error as Error).message}`));
});

/** Lets what has arrived be unpacked, then a frame pass. */
async function frame(ms = 16): Promise<void> {
  // The first step sends the requests, the real 5 ms let promises settle, and the second step
  // delivers the answers that were put off to a later frame.
  advance(ms);
  await new Promise((done) => setTimeout(done, 5));
  advance(16);
}

/** Lets frames pass until everything has arrived and is unpacked. */
async function rest(): Promise<void> {
  // Settle every file first, or this turns until the loader's patience runs out.
  while (loader.pending) await frame();
}

function load(url: string, kind: Kind = 'json', options = {}): void {
  // Holds on to this test's list, so a late answer can't slip into the list of the next one.
  const list = heard;
  loader.load(url, {
    kind,
    ...options,
    done: (content) => list.push(`${url} ${content === null ? 'failed' : 'there'}`),
  });
}

test('the most urgent of a frame goes first, a window before the icons in another, and answers come in a later frame', async () => {
  for (let i = 0; i < 7; i++) load(`late${i}`, 'json', { priority: 4 });
  load('soon', 'json', { priority: 0 });
  load('window', 'atlas', { priority: 0 });
  await frame();
  // The atlas counts as -0.5 and so precedes `soon` at 0. Six lines are free, which leaves room
  // for four of the seven late ones.
  expect(line.asked).toEqual(['window', 'soon', 'late0', 'late1', 'late2', 'late3']);
  line.files.get('soon')!.arrive({});
  await new Promise((done) => setTimeout(done, 5));
  // The content has been unpacked by now, but no frame has passed.
  expect(heard).toEqual([]);
  await frame();
  expect(heard).toEqual(['soon there']);
  expect(line.asked.at(-1)).toBe('late4');

  load('soon');
  expect(heard).toHaveLength(1);
  advance(16);
  expect(heard).toEqual(['soon there', 'soon there']);
  // Six at first and `late4` make seven: the second `soon` came from what was kept.
  expect(line.asked).toHaveLength(7);
});

test('what is expected comes one by one while nobody waits for the line, and is given up with the next list', async () => {
  const files = (...names: string[]) => names.map((url) => ({ url, kind: 'bytes' }) as const);
  loader.expect(files('a', 'b', 'c', 'd'));
  await frame();
  // A heavy file that hasn't begun counts as 100,000 bytes, which fills the whole room for things
  // expected.
  expect(line.asked).toEqual(['a']);
  // the next one is asked for in time
  line.files.get('a')!.trickle(900);
  await frame();
  // With 900 of 1000 bytes there, 100 are left, and the next one fits.
  expect(line.asked).toEqual(['a', 'b']);
  load('c', 'bytes');
  load('b', 'bytes');
  loader.expect(files('b', 'd'));
  await frame();
  // `a` is given up, as the new list lacks it. `b` stays, and `d` finds no room beside two heavy
  // files.
  expect([line.asked.slice(2), loader.pending]).toEqual([['c'], 2]);
  for (const name of ['b', 'c']) line.files.get(name)!.arrive({});
  await frame();
  expect([heard, line.asked.at(-1)]).toEqual([['b there', 'c there'], 'd']);
  line.files.get('d')!.arrive({});
  await frame();
  load('d', 'bytes');
  await frame();
  expect([heard.at(-1), line.asked.length]).toEqual(['d there', 4]);

  // a lost line doesn't cost the whole list
  loader.expect(files('e', 'f', 'g'));
  await frame();
  line.files.get('e')!.fail();
  await frame();
  expect(line.asked.slice(4)).toEqual(['e']);
  // After a failure nothing is tried ahead for 10 s, unless another file arrives sooner, as `h`
  // does below.
  await frame(10_000);
  expect(line.asked.slice(4)).toEqual(['e', 'f']);
  line.files.get('f')!.fail();
  await frame();
  load('h');
  await frame();
  line.files.get('h')!.arrive({});
  await frame();
  expect(line.asked.slice(6)).toEqual(['h', 'g']);
});

test('what nobody would miss comes only while the line is idle, and begins anew when it was not', async () => {
  load('tune', 'json', { priority: 6 });
  load('picture');
  await frame();
  expect(line.asked).toEqual(['picture']);
  line.files.get('picture')!.arrive({});
  await frame();
  expect(line.asked).toEqual(['picture', 'tune']);
  load('window');
  await frame();
  // `tune` is cut off and queued again, so it still counts as pending.
  expect([line.asked.at(-1), loader.pending]).toEqual(['window', 2]);
  line.files.get('window')!.arrive({});
  await frame();
  line.files.get('tune')!.arrive({});
  await frame();
  expect([line.asked.at(-1), heard.at(-1)]).toEqual(['tune', 'tune there']);
});

test('a failure is answered with nothing, reported once, and the next request tries afresh', async () => {
  load('a.json');
  load('a.json');
  await frame();
  line.files.get('a.json')!.fail();
  await frame();
  expect(heard).toEqual(['a.json failed', 'a.json failed']);
  expect(errors).toEqual(['loading a.json: 404']);
  load('a.json');
  await frame();
  // Both early requests shared one journey; a failure isn't kept, so the third makes a second.
  expect(line.asked).toEqual(['a.json', 'a.json']);
});

test('a file fails when nothing arrives for a while, but not because a sleeping page skipped a minute', async () => {
  load('slow.json');
  await frame();
  // The long frame must not count as sixty silent seconds, or the patience of 20 would be used up
  // at once.
  await frame(60_000);
  for (let s = 0; s < 15; s++) await frame(1000);
  line.files.get('slow.json')!.trickle(500);
  for (let s = 0; s < 15; s++) await frame(1000);
  expect(heard).toEqual([]);
  // The trickle set the silence back to 0; 15 and 6 ticks make 21, past the limit.
  for (let s = 0; s < 6; s++) await frame(1000);
  expect(heard).toEqual(['slow.json failed']);
});

test('who cancels is not answered; the file is given up when nobody waits any more', async () => {
  const owner = {};
  load('a', 'json', { owner });
  load('a');
  await frame();
  loader.cancel('a', owner);
  line.files.get('a')!.arrive(1);
  await frame();
  expect(heard).toEqual(['a there']);

  load('b');
  await frame();
  // Without an owner all who wait are dropped and the journey is aborted, which isn't reported as
  // a failure.
  loader.cancel('b');
  await frame();
  load('b');
  await frame();
  expect(line.asked).toEqual(['a', 'b', 'b']);
  expect(heard).toHaveLength(1);
  expect(errors).toEqual([]);
});

test('an atlas brings its pictures under their own addresses, with what stays when they are stretched', async () => {
  const shares: number[] = [];
  loader.base = 'http://res/';
  loader.rewrite = (url) => `${url}?v=3`;
  load('atlas/a.json', 'atlas', { progress: (share: number) => shares.push(share) });
  await frame();
  line.files.get('http://res/atlas/a.json?v=3')!.arrive(ATLAS);
  await frame();
  line.files.get('http://res/atlas/page.webp?v=3')!.arrive(PNG);
  await rest();
  // An atlas counts as two files from the start, so its list alone makes 1/2.
  expect(shares).toEqual([0.5, 1]);
  const window = loader.get('ui/a/window.png')!;
  expect([window.width, window.height, window.defaultBorders]).toEqual([
    2,
    2,
    { top: 1, right: 2, bottom: 3, left: 4 },
  ]);

  // the one that didn't fit on it
  load('ui/a/large.png', 'image');
  await frame();
  line.files.get('http://res/ui/a/large.png?v=3')!.arrive(PNG);
  await rest();
  expect(loader.get('ui/a/large.png')).toMatchObject({ width: 4, height: 2, defaultBorders: { left: 8 } });

  // when its list came with others, only the page is asked for
  offerAtlases({ 'atlas/b.json': { ...ATLAS, pages: ['b.webp'] } as unknown as AtlasData });
  load('atlas/b.json', 'atlas');
  await frame();
  expect(line.asked.at(-1)).toBe('http://res/atlas/b.webp?v=3');
  // Nobody settles this page, so the load is ended here.
  loader.cancel('atlas/b.json');

  // A picture of an atlas isn't kept under its own address, so releasing it alone changes nothing.
  loader.release('ui/a/dot.png');
  expect(loader.get('ui/a/dot.png')).toBeDefined();
  loader.release('atlas/a.json');
  expect(loader.get('ui/a/dot.png')).toBeUndefined();
});
