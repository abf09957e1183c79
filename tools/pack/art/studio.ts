import { mkdirSync } from 'node:fs';
import { availableParallelism } from 'node:os';
import { Worker } from 'node:worker_threads';

/** A drawn picture: its pixels, if it lies on an atlas, and its finished file, if it is also asked for alone. */
export interface Picture {
  address: string;
  width: number;
  height: number;
  slice?: [number, number, number, number];
  pixels?: string;
  file?: string;
}

/** Draws the pictures on all cores; the answers keep the order of the addresses. */
export async function drawAll(addresses: string[], cache: string): Promise<Picture[]> {
  mkdirSync(cache, { recursive: true });
  const drawn = new Map<string, Picture>();
  const waiting = addresses.values();
  const hand = () =>
    new Promise<void>((done, fail) => {
      // Without the arguments of this process, whose loaders a thread can't use.
      const worker = new Worker(new URL('./draw.mjs', import.meta.url), { workerData: { cache }, execArgv: [] });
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
  await Promise.all(Array.from({ length: availableParallelism() }, hand));
  return addresses.map((address) => drawn.get(address)!);
}
