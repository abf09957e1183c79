// Has things drawn and composed in other threads, as many at a time as there are cores.
import { once } from 'node:events';
import { mkdirSync, readFileSync, renameSync } from 'node:fs';
import { availableParallelism } from 'node:os';
import { basename, join, resolve } from 'node:path';
import { fileURLToPath, pathToFileURL } from 'node:url';
import { Worker } from 'node:worker_threads';

const PLACE = resolve(import.meta.dirname, '../../out/cache/hands');

/** Something to be made, by the address where it will lie among the resources. */
interface Job {
  address: string;
}

interface Errand {
  job: Job;
  /** Whoever was asked for earlier goes first, and then what nobody has asked for. */
  turn: number;
  /** Its threads that have nothing to do. */
  idle: Worker[];
  newHand(): Promise<Worker>;
  finish(result: unknown): void;
  fail(error: Error): void;
}

/** What nobody has begun. */
const waiting: Errand[] = [];
let turns = 0;
let busy = 0;
let hands = 0;

/**
 * Gives a function that has jobs done by `program`, each as soon as a core is free. In its threads that gets one job after
 * the other as a message, and answers each with one; `data` is its `workerData`, with the thread's own number as `hand`.
 */
export function hire<Work extends Job, Result>(program: URL, data: object = {}): (job: Work) => Promise<Result> {
  let file: Promise<string> | undefined;
  const idle: Worker[] = [];
  const newHand = async () => {
    file ??= plain(program);
    // without the arguments of this process, whose loaders a thread can't use
    return new Worker(await file, { workerData: { ...data, hand: hands++ }, execArgv: [] });
  };
  return (job) =>
    new Promise<unknown>((finish, fail) => {
      waiting.push({ job, turn: Number.MAX_VALUE, idle, newHand, finish, fail });
      if (busy < availableParallelism()) work();
    }) as Promise<Result>;
}

/** Has those jobs done next whose addresses are wanted, after others that were wanted earlier. */
export function hurry(isWanted: (address: string) => boolean): void {
  turns++;
  for (const errand of waiting) if (isWanted(errand.job.address)) errand.turn = Math.min(errand.turn, turns);
  waiting.sort((a, b) => a.turn - b.turn);
}

/** Does one job after the other. */
async function work(): Promise<void> {
  busy++;
  for (let errand = waiting.shift(); errand; errand = waiting.shift()) {
    const { job, idle, newHand, finish, fail } = errand;
    let hand: Worker | undefined;
    try {
      hand = idle.pop() ?? (await newHand());
      hand.postMessage(job);
      const [result] = await once(hand, 'message');
      idle.push(hand);
      finish(result);
    } catch (cause) {
      hand?.terminate();
      fail(new Error(`${job.address}: ${cause instanceof Error ? cause.message : cause}`, { cause }));
    }
    if (!waiting.some((other) => other.idle === idle)) for (const one of idle.splice(0)) one.terminate();
  }
  busy--;
}

/** Makes one plain file of a program: a thread starts faster from it, and needs no TypeScript loader. */
async function plain(program: URL): Promise<string> {
  const { build } = await import('esbuild');
  const source = fileURLToPath(program);
  const file = join(PLACE, `${basename(source, '.ts')}.mjs`);
  const unfinished = `${file}.${process.pid}`;
  mkdirSync(PLACE, { recursive: true });
  await build({
    entryPoints: [source],
    outfile: unfinished,
    bundle: true,
    platform: 'node',
    format: 'esm',
    packages: 'external',
    // the chances of a sound hang on the names of its instruments
    keepNames: true,
    plugins: [
      {
        // what a file reads beside itself is still found from there
        name: 'places',
        setup: ({ onLoad }) =>
          onLoad({ filter: /\.ts$/ }, ({ path }) => {
            const contents = readFileSync(path, 'utf8')
              .replaceAll('import.meta.url', JSON.stringify(pathToFileURL(path).href))
              .replaceAll('import.meta.dirname', JSON.stringify(resolve(path, '..')));
            return { contents, loader: 'ts' };
          }),
      },
    ],
  });
  renameSync(unfinished, file);
  return file;
}
