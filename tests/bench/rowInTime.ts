import { workTime } from '../workTime.ts';
import { type BenchRow, median } from './row.ts';

/**
 * Goals in ms and s are meant for a machine of today: one on which the bare renderer takes 0.35 ms for a frame of the battle
 * in `combat.ts`, and `plainWork` so many ms.
 */
const TODAY = 3.3;
const ROUNDS = 15;

/** Work like the game's own: records, maps and texts. */
function plainWork(): number {
  const bag = new Map<string, { id: number; name: string; count: number; places: number[] }>();
  for (let id = 0; id < 6000; id++) {
    const name = `item ${(id * 7919) % 4000}`;
    const count = (bag.get(name)?.count ?? 0) + (id % 99);
    bag.set(name, { id, name, count, places: [id % 7, id % 11] });
  }
  const all = [...bag.values()].sort((a, b) => b.count - a.count || a.id - b.id);
  const copies: typeof all = JSON.parse(JSON.stringify(all));
  return copies.reduce((sum, { name, places }) => sum + name.length * places[0]!, 0);
}

function plainTime(): number {
  const times = Array.from({ length: ROUNDS }, () => {
    const start = workTime();
    plainWork();
    return workTime() - start;
  });
  return median(times);
}

/** Does something, and tells how long this machine takes meanwhile for what is a second's work on one of today. */
export async function paced<Result>(work: () => Promise<Result>): Promise<[result: Result, pace: number]> {
  const before = plainTime();
  const result = await work();
  return [result, (before + plainTime()) / 2 / TODAY];
}

interface Timed {
  name: string;
  /** In ms, on a machine of today. */
  most: number;
  /** Gives how many ms it took here, and what else is worth knowing. */
  measure(): Promise<[ms: number, more?: string]>;
}

const inWords = (ms: number) => (ms < 10_000 ? `${+ms.toPrecision(3)} ms` : `${(ms / 1000).toFixed(1)} s`);

/** A row whose goal is a time. */
export function inTime({ name, most, measure }: Timed): BenchRow {
  return {
    name,
    goal: `at most ${inWords(most)} on a machine of today`,
    async run() {
      const [[ms, more], pace] = await paced(measure);
      const value = ms / pace;
      const text = `${inWords(value)} there, ${inWords(ms)} here${more ? `; ${more}` : ''}`;
      return { value, text, ok: value <= most };
    },
  };
}
