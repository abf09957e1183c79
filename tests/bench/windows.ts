import type { BenchRow } from './row.ts';
import { inBrowser } from './rowInBrowser.ts';
import { inTime, timed } from './rowInTime.ts';

const MOST = 8;
/** So many windows open at least: were they locked, none would take long. */
const WINDOWS = 150;
/**
 * What runs for the first time the browser has yet to compile, and now and then it sweeps its memory. So a page each opens all
 * windows from the first to the last, or the other way round, and of each window the least counts: that is the game's own.
 */
const PAGES = [{ backwards: false }, { backwards: true }, { backwards: false }];

async function openAll(): Promise<Record<string, number>[]> {
  const pages: Record<string, number>[] = [];
  for (const { backwards } of PAGES) {
    pages.push(await inBrowser('windows-page.ts', (page) => page.evaluate(`openAll(${backwards})`)));
  }
  return pages;
}

export const rows: BenchRow[] = [
  inTime({
    name: 'the longest frame of any window that opens for the first time, without the drawing',
    most: MOST,
    async measure() {
      const { result, speed } = await timed(openAll);
      const [first = {}] = result;
      const names = Object.keys(first);
      if (names.length < WINDOWS) throw new Error(`only ${names.length} windows have opened`);
      const least = names.map((name) => ({ name, ms: Math.min(...result.flatMap((page) => page[name] ?? [])) }));
      const slowest = least.reduce((one, other) => (other.ms > one.ms ? other : one));
      const slow = names.filter((name) => first[name]! * speed > MOST);
      const more = `${slowest.name}; of ${names.length} windows ${slow.length} take longer than ${MOST} ms while the browser compiles them`;
      return { here: slowest.ms, speed, more };
    },
  }),
];
