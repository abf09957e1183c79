// Asks for pictures of layouts by themselves, filled with their samples. They come from a studio in the background, which
// keeps a browser at hand and leaves after ten idle minutes.
import { type ChildProcess, spawn } from 'node:child_process';
import { createHash } from 'node:crypto';
import { closeSync, mkdirSync, openSync, readFileSync } from 'node:fs';
import { request } from 'node:http';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { setTimeout } from 'node:timers/promises';
import type { Answer, Order } from './studio.ts';

const ROOT = resolve(import.meta.dirname, '../..');
const NAME = `studio-${createHash('sha1').update(ROOT).digest('hex').slice(0, 12)}`;
const ADDRESS = process.platform === 'win32' ? `\\\\.\\pipe\\${NAME}` : join(tmpdir(), NAME);
const LOG = join(ROOT, 'out/cache/studio.log');

/** Gives nothing when there is no studio, or one that has just gone. */
function ask(order: Order): Promise<Answer | undefined> {
  return new Promise((answer, fail) => {
    const call = request({ socketPath: ADDRESS, method: 'POST' }, async (response) => {
      const text = (await response.toArray()).join('');
      answer(response.statusCode === 410 ? undefined : JSON.parse(text));
    });
    call.on('error', (error: NodeJS.ErrnoException) => {
      if (['ENOENT', 'ECONNREFUSED', 'ECONNRESET', 'EPIPE'].includes(error.code!)) answer(undefined);
      else fail(error);
    });
    call.end(JSON.stringify(order));
  });
}

/** Opens a studio; of two that open at once, one leaves again. */
function openStudio(): ChildProcess {
  mkdirSync(join(ROOT, 'out/cache'), { recursive: true });
  const log = openSync(LOG, 'w');
  const program = join(ROOT, 'tools/shot/studio.ts');
  const studio = spawn(process.execPath, ['--import', 'tsx', program, ADDRESS], {
    cwd: ROOT,
    detached: true,
    stdio: ['ignore', log, log],
  });
  closeSync(log);
  studio.unref();
  return studio;
}

export async function shootSamples(order: Order): Promise<Answer> {
  let studio: ChildProcess | undefined;
  let answer = await ask(order);
  while (!answer) {
    if (studio?.exitCode) throw new Error(readFileSync(LOG, 'utf8'));
    if (!studio || studio.exitCode === 0) studio = openStudio();
    await setTimeout(50);
    answer = await ask(order);
  }
  return answer;
}
