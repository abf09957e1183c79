import type { Time } from './Time.ts';

const HOUR = 3_600_000;
/** So many lines that begin alike are written in an hour: strangers can bring any number of them about. */
const AN_HOUR = 30;
const LONGEST = 2000;

/** Some of what is logged was written by strangers. It neither steers a terminal nor begins a line, as only the world does. */
const tame = (text: string) =>
  text
    .slice(0, LONGEST)
    .replace(/\r?\n|[\u2028\u2029]/g, '\n  ')
    .replace(/(?!\n)\p{Cc}/gu, ' ');

/** Writes what the world has to say, line by line, and never so much that it fills a disk. */
export function logLines(write: (line: string) => void, time: Time, anHour = AN_HOUR): (text: string) => void {
  const kinds = new Map<string, { hour: number; count: number }>();
  return (text) => {
    // a stranger has a say in how a line begins only by his name, and where that is an address
    const [kind] = /^(\/|[^:]*)/.exec(text)!;
    const hour = Math.floor(time.passed() / HOUR);
    const known = kinds.get(kind);
    if (known && known.hour !== hour && known.count > anHour) {
      write(`${known.count - anHour} more that begin with "${kind}" were left out`);
    }
    const { count } = known?.hour === hour ? known : { count: 0 };
    kinds.set(kind, { hour, count: count + 1 });
    if (count < anHour) write(tame(text));
  };
}
