import { overHttp, type Transport } from './transport.ts';

/** One end of the line between the game and a worker, as mini-game hosts have it. */
export interface Port<Said, Heard> {
  postMessage(message: Said): void;
  onMessage(told: (message: Heard) => void): void;
}

/** Without an address it takes back the errand of that number. */
interface Errand {
  id: number;
  address?: string;
}

type Progress = { length: number; stated: number } | { buffer: ArrayBuffer } | { error: string };
type News = { id: number } & Progress;

export type RequestWorker = Port<Errand, News>;

/** Has a worker fetch, so that taking files in costs the game no frames. At the other end runs `serveRequests`. */
export function throughWorker(worker: RequestWorker): Transport {
  const waiting = new Map<number, (progress: Progress) => void>();
  let errands = 0;
  worker.onMessage((news) => waiting.get(news.id)?.(news));

  return (address, signal, arrived) =>
    new Promise((resolve, reject) => {
      signal.throwIfAborted();
      const id = ++errands;
      waiting.set(id, (progress) => {
        if ('length' in progress) return arrived(progress.length, progress.stated);
        waiting.delete(id);
        if ('buffer' in progress) resolve(new Uint8Array(progress.buffer));
        else reject(new Error(progress.error));
      });
      signal.addEventListener('abort', () => {
        if (waiting.delete(id)) worker.postMessage({ id });
        reject(signal.reason);
      });
      // a worker lies elsewhere than the page
      worker.postMessage({ id, address: globalThis.document ? new URL(address, document.baseURI).href : address });
    });
}

/** All that the worker does. */
export function serveRequests(game: Port<News, Errand>, transport = overHttp): void {
  const running = new Map<number, AbortController>();
  game.onMessage(async ({ id, address }) => {
    if (address === undefined) return running.get(id)?.abort();
    const abort = new AbortController();
    running.set(id, abort);
    try {
      const bytes = await transport(address, abort.signal, (length, stated) =>
        game.postMessage({ id, length, stated }),
      );
      // they may be a part of a larger buffer
      game.postMessage({ id, buffer: bytes.slice().buffer });
    } catch (error) {
      game.postMessage({ id, error: error instanceof Error ? error.message : String(error) });
    } finally {
      running.delete(id);
    }
  });
}
