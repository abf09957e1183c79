import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { availableParallelism } from 'node:os';
import { join } from 'node:path';
import { Worker } from 'node:worker_threads';
import { picturesOf, shelves } from '../../../world/art/pictures.mjs';
import { type Figure, readFigures } from '../tables/figures.ts';
import { type Icon, readIcons } from '../tables/icons.ts';
import { stateOf } from './sources.ts';

/** A drawn picture: its pixels, if it lies on an atlas, and its finished file, if it is also asked for alone. */
export interface Picture {
  address: string;
  width: number;
  height: number;
  slice?: [number, number, number, number];
  /** For a sign of a bitmap font. */
  letter?: {
    sign: string;
    glyph: [dx: number, dy: number, advance: number];
    font: { size: number; lineHeight: number };
  };
  pixels?: string;
  file?: string;
}

/** A picture to be drawn: by a recipe of its own, or from what a table says of an icon. */
interface Order {
  address: string;
  shelf: string;
  icon?: Icon & { figure?: Figure };
}

/** Pictures that are drawn anew together, when one of the files that they are made from has changed. */
interface Shelf {
  name: string;
  state: string;
  orders(): Promise<Order[]>;
}

/** Draws what is ordered on all cores, in that order. */
async function draw(orders: Order[], cache: string): Promise<Map<string, Picture>> {
  const drawn = new Map<string, Picture>();
  const waiting = orders.values();
  const work = (_: unknown, hand: number) =>
    new Promise<void>((done, fail) => {
      // Without the arguments of this process, whose loaders a thread can't use.
      const worker = new Worker(new URL('./draw.mjs', import.meta.url), { workerData: { cache, hand }, execArgv: [] });
      const next = () => {
        const { value } = waiting.next();
        if (value) worker.postMessage(value);
        else worker.terminate().then(() => done(), fail);
      };
      worker.on('error', fail);
      worker.on('message', (picture: Picture) => {
        drawn.set(picture.address, picture);
        next();
      });
      next();
    });
  await Promise.all(Array.from({ length: Math.min(orders.length, availableParallelism()) }, work));
  return drawn;
}

/** Items, skills, heads and whatever else the tables name by a number. */
function iconShelf(root: string): Shelf {
  const figures = new Map(readFigures(root).map((figure) => [figure.id, figure]));
  // who has no portrait yet: a woman, a man
  const strangers = ['head_mzj', 'head_nzj'].map((name, i): Icon => {
    return { name: `${name}.png`, draw: 'head', options: { model: 1001 + i } };
  });
  const orders = [...readIcons(root), ...strangers].map((icon): Order => {
    const figure = figures.get(Number(icon.options.model ?? icon.options.hero));
    // the number decides what the words leave open, such as the colour of a ribbon
    const options = { seed: Number.parseInt(icon.name, 10), ...icon.options };
    return { address: `icon/${icon.name}`, shelf: 'icons', icon: { ...icon, options, figure } };
  });
  const hash = createHash('sha1').update(stateOf(join(root, 'world/art/icons/portraits.mjs')));
  return { name: 'icons', state: hash.update(JSON.stringify(orders)).digest('hex'), orders: async () => orders };
}

const drawnShelf = (root: string, name: string): Shelf => ({
  name,
  state: stateOf(join(root, 'world/art/folders', `${name}.mjs`)),
  orders: async () => Object.keys(await picturesOf(name)).map((address) => ({ address, shelf: name })),
});

/** All pictures; only those whose sources have changed since the last time are looked at again. */
export async function drawAll(root: string, cache: string): Promise<Picture[]> {
  mkdirSync(cache, { recursive: true });
  const file = join(cache, 'drawn.json');
  const before: Record<string, { state: string; pictures: Picture[] }> = existsSync(file)
    ? JSON.parse(readFileSync(file, 'utf8'))
    : {};
  const all = [...shelves.map((name) => drawnShelf(root, name)), iconShelf(root)];
  const orders = (
    await Promise.all(all.map((shelf) => (before[shelf.name]?.state === shelf.state ? [] : shelf.orders())))
  ).flat();
  const drawn = await draw(orders, cache);
  const now = all.map(({ name, state }) => {
    const own = orders.filter((order) => order.shelf === name);
    return [
      name,
      { state, pictures: own.length ? own.map(({ address }) => drawn.get(address)!) : before[name]!.pictures },
    ] as const;
  });
  writeFileSync(file, JSON.stringify(Object.fromEntries(now)));
  return now.flatMap(([, { pictures }]) => pictures);
}
