// Shares work out among as many threads as there are cores.
import { mkdirSync, readFileSync, renameSync } from 'node:fs';
import { availableParallelism } from 'node:os';
import { basename, join, resolve } from 'node:path';
import { fileURLToPath, pathToFileURL } from 'node:url';
import { Worker } from 'node:worker_threads';

const PLACE = resolve(import.meta.dirname, '../../out/cache/hands');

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

/**
 * Runs `program` in each thread, which gets one job after the other as a message and answers each with one. It finds
 * `data` in its `workerData`, and its own number as `hand`. When a job fails, no more are begun, and the error names it.
 */
export async function shareOut<Result, Job extends { address: string } = { address: string }>(
  program: URL,
  jobs: Iterable<Job>,
  done: (result: Result) => void,
  data: object = {},
): Promise<void> {
  const waiting = [...jobs].reverse();
  if (!waiting.length) return;
  const file = await plain(program);
  const work = (_: unknown, hand: number) =>
    new Promise<void>((finish, fail) => {
      // without the arguments of this process, whose loaders a thread can't use
      const worker = new Worker(file, { workerData: { ...data, hand }, execArgv: [] });
      let job: Job | undefined;
      const next = () => {
        job = waiting.pop();
        if (job) worker.postMessage(job);
        else worker.terminate().then(() => finish(), fail);
      };
      worker.on('error', (error: Error) => {
        waiting.length = 0;
        fail(new Error(`${job?.address ?? program}: ${error.message}`, { cause: error }));
      });
      worker.on('message', (result: Result) => {
        done(result);
        next();
      });
      next();
    });
  await Promise.all(Array.from({ length: Math.min(waiting.length, availableParallelism()) }, work));
}
