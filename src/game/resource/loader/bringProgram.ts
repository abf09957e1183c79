import { clock, loader } from '#engine';
import { fetchRes } from './fetchRes.ts';

/**
 * Imports a part of the program, however slow the line is, and fails when nothing of it arrives for as long as any file
 * may be silent. An import says nothing until a file is whole, so large `files` are fetched into the browser's cache first.
 */
export async function bringProgram<Part>(
  files: readonly string[],
  run: () => Promise<Part>,
  progress: (share: number) => void,
): Promise<Part> {
  for (const [done, file] of files.entries()) {
    await fetchRes(file, 'bytes', (share) => progress((done + share) / files.length));
  }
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
