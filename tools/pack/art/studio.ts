import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { availableParallelism } from 'node:os';
import { join } from 'node:path';
import { Worker } from 'node:worker_threads';
import { picturesOf, shelves } from '../../../world/art/pictures.mjs';
import { stateOf } from './sources.ts';

/** A drawn picture: its pixels, if it lies on an atlas, and its finished file, if it is also asked for alone. */
export interface Picture {
  address: string;
  width: number;
  height: number;
  slice?: [number, number, number, number];
  pixels?: string;
  file?: string;
}

interface Order {
  shelf: string;
  address: string;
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

/** All pictures; only those whose recipes have changed since the last time are looked at again. */
export async function drawAll(art: string, cache: string): Promise<Picture[]> {
  mkdirSync(cache, { recursive: true });
  const file = join(cache, 'drawn.json');
  const before = existsSync(file) ? JSON.parse(readFileSync(file, 'utf8')) : {};
  const orders: Order[] = [];
  const states = new Map(shelves.map((shelf) => [shelf, stateOf(join(art, 'folders', `${shelf}.mjs`))]));
  const now: Record<string, { state: string; pictures: Picture[] }> = {};
  const lists = new Map<string, string[]>();
  for (const [shelf, state] of states) {
    if (before[shelf]?.state === state) continue;
    lists.set(shelf, Object.keys(await picturesOf(shelf)));
    orders.push(...lists.get(shelf)!.map((address) => ({ shelf, address })));
  }
  const drawn = await draw(orders, cache);
  for (const [shelf, state] of states) {
    const pictures = lists.get(shelf)?.map((address) => drawn.get(address)!) ?? before[shelf].pictures;
    now[shelf] = { state, pictures };
  }
  writeFileSync(file, JSON.stringify(now));
  return Object.values(now).flatMap(({ pictures }) => pictures);
}
