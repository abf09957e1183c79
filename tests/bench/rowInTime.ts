import { workTime } from '../workTime.ts';
import { type BenchRow, median } from './row.ts';

/**
 * Goals in ms and s are meant for a machine of today: one on which the bare renderer takes 0.35 ms for a frame of the battle
 * in `combat.ts`, and `plainWork` so many ms.
 */
const TODAY = 3.3;
/** What takes longer is held against plain work every so many ms. */
const TURN = 200;
/** By then a new process does plain work as fast as it ever will. */
const WARM = 20;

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

function timeOf(work: () => unknown): number {
  const start = workTime();
  work();
  return workTime() - start;
}

const speedNow = () => TODAY / median(Array.from({ length: 3 }, () => timeOf(plainWork)));

interface Timing {
  /** In ms. */
  here: number;
  /** How fast this machine was meanwhile, where one of today is 1. */
  speed: number;
}

const there = ({ here, speed }: Timing) => here * speed;

/**
 * Does something, and times it. A processor that others share may be half as fast a second later: so plain work is done just
 * before, just after, and in turns with whatever leaves room for it.
 */
export async function timed<Result>(work: () => Result | Promise<Result>): Promise<Timing & { result: Result }> {
  for (let round = 0; round < WARM; round++) plainWork();
  globalThis.gc?.();
  const speeds = [speedNow()];
  let between = 0;
  const turns = setInterval(() => {
    between += timeOf(() => speeds.push(speedNow()));
  }, TURN);
  const start = workTime();
  const result = await work();
  const here = workTime() - start - between;
  clearInterval(turns);
  speeds.push(speedNow());
  return { result, here, speed: speeds.reduce((sum, speed) => sum + speed) / speeds.length };
}

/** Measures something so many times: the shortest timing comes first. */
export async function repeated(times: number, measure: () => Promise<Timing>): Promise<Timing[]> {
  const all: Timing[] = [];
  while (all.length < times) all.push(await measure());
  return all.sort((one, other) => there(one) - there(other));
}

interface Timed {
  name: string;
  /** In ms, on a machine of today. */
  most: number;
  /** May also tell what else is worth knowing. */
  measure(): Promise<Timing & { more?: string }>;
}

const inWords = (ms: number) => (ms < 10_000 ? `${+ms.toPrecision(3)} ms` : `${(ms / 1000).toFixed(1)} s`);

/** A row whose goal is a time. */
export function inTime({ name, most, measure }: Timed): BenchRow {
  return {
    name,
    goal: `at most ${inWords(most)} on a machine of today`,
    async run() {
      const { more, ...timing } = await measure();
      const value = there(timing);
      const text = `${inWords(value)} there, ${inWords(timing.here)} here${more ? `; ${more}` : ''}`;
      return { value, text, ok: value <= most };
    },
  };
}
