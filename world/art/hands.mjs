// Shares work out among as many threads as there are cores.
import { availableParallelism } from 'node:os';
import { Worker } from 'node:worker_threads';

/**
 * Runs `program` in each thread, which gets one job after the other as a message and answers each with one. It finds
 * `data` in its `workerData`, and its own number as `hand`. When a job fails, no more are begun, and the error names it.
 */
export async function shareOut(program, jobs, done, data = {}) {
  const waiting = [...jobs].reverse();
  const work = (_, hand) =>
    new Promise((finish, fail) => {
      // without the arguments of this process, whose loaders a thread can't use
      const worker = new Worker(program, { workerData: { ...data, hand }, execArgv: [] });
      let job;
      const next = () => {
        if (!waiting.length) {
          worker.terminate().then(() => finish(), fail);
          return;
        }
        job = waiting.pop();
        worker.postMessage(job);
      };
      worker.on('error', (error) => {
        waiting.length = 0;
        fail(new Error(`${job?.address ?? program}: ${error.message}`, { cause: error }));
      });
      worker.on('message', (result) => {
        done(result);
        next();
      });
      next();
    });
  await Promise.all(Array.from({ length: Math.min(waiting.length, availableParallelism()) }, work));
}
