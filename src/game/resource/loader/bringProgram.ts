import { clock, loader } from '#engine';
import { fetchRes } from './fetchRes.ts';

interface ProgramFile {
  size: number;
  fetch(progress: (share: number) => void): Promise<unknown>;
}

/** One that the browser is to have in its cache when it is imported. */
export const besidePage = ({ url, size }: { url: string; size: number }): ProgramFile => ({
  size,
  fetch: (progress) => fetchRes(url, 'bytes', progress),
});

/** Has the browser read one out of its cache and compile it, so that nothing is left to do when it is imported. */
export function prepareModule(url: string): void {
  globalThis.document?.head.append(Object.assign(document.createElement('link'), { rel: 'modulepreload', href: url }));
}

/** All at once, each counting as much as it weighs. */
async function fetchAll(files: readonly ProgramFile[], progress: (share: number) => void): Promise<void> {
  const total = files.reduce((sum, { size }) => sum + size, 0);
  const arrived = files.map(() => 0);
  const fetches = files.map(async ({ size, fetch }, i) => {
    const count = (share: number) => {
      arrived[i] = share * size;
      progress(arrived.reduce((sum, bytes) => sum + bytes) / total);
    };
    await fetch(count);
    count(1);
  });
  // none may still be on its way when the player is asked to try again
  for (const result of await Promise.allSettled(fetches)) if (result.status === 'rejected') throw result.reason;
}

/**
 * Imports a part of the program, however slow the line is, and fails when nothing of it arrives for as long as any file
 * may be silent. An import says nothing until a file is whole, so its `files` are fetched first.
 */
export async function bringProgram<Part>(
  files: readonly ProgramFile[],
  run: () => Promise<Part>,
  progress: (share: number) => void,
): Promise<Part> {
  await fetchAll(files, progress);
  return new Promise<Part>((brought, fail) => {
    let silent = 0;
    // a program that isn't bundled comes as hundreds of small files
    const arrivals = new PerformanceObserver((list) => {
      if (list.getEntries().some((entry) => (entry as PerformanceResourceTiming).initiatorType === 'script'))
        silent = 0;
    });
    const end = () => {
      arrivals.disconnect();
      clock.cancelAll(arrivals);
    };
    arrivals.observe({ type: 'resource' });
    clock.loop(1000, arrivals, () => {
      if (++silent < loader.patience) return;
      end();
      // the browser goes on waiting for a module, and would wait on at the next try, unless it ends all that it loads
      globalThis.stop?.();
      fail(new Error('服务器没有应答'));
    });
    run()
      // what a browser says of this is nothing for players
      .then(brought, (cause) => fail(new Error('无法加载游戏程序', { cause })))
      .finally(end);
  });
}
