// Takes a picture of any screen, window, cell, piece or control by the name of its layout, filled with its sample:
//
//   npm run shot -- sampleTabs                     writes out/shots/sampleTabs.png
//   npm run shot -- sampleTabs zhujiemian3 --size 750x1334,750x1624,1400x1334 --state empty
//   npm run shot -- Button.gold --with '{ "label": "领取", "disabled": true }'
//
// The sample lies beside the layout, as NAME.sample.json; that of a state as NAME.STATE.sample.json. The pictures come from
// a studio in the background, which keeps a browser at hand and leaves after ten idle minutes.
import { spawn } from 'node:child_process';
import { createHash } from 'node:crypto';
import { closeSync, mkdirSync, openSync, readFileSync } from 'node:fs';
import { request } from 'node:http';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { setTimeout } from 'node:timers/promises';
import { parseArgs } from 'node:util';

const ROOT = resolve(import.meta.dirname, '..');
const NAME = `studio-${createHash('sha1').update(ROOT).digest('hex').slice(0, 12)}`;
const ADDRESS = process.platform === 'win32' ? `\\\\.\\pipe\\${NAME}` : join(tmpdir(), NAME);
const LOG = join(ROOT, 'out/cache/studio.log');

/** Gives nothing when there is no studio, or one that has just gone. */
function ask(order) {
  return new Promise((answer, fail) => {
    const call = request({ socketPath: ADDRESS, method: 'POST' }, async (response) => {
      const text = (await response.toArray()).join('');
      answer(response.statusCode === 410 ? undefined : JSON.parse(text));
    });
    call.on('error', (error) => {
      if (['ENOENT', 'ECONNREFUSED', 'ECONNRESET', 'EPIPE'].includes(error.code)) answer();
      else fail(error);
    });
    call.end(JSON.stringify(order));
  });
}

/** Opens a studio; of two that open at once, one leaves again. */
function openStudio() {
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

/** Resolves with the exit code. */
export async function shot(args) {
  const { values, positionals } = parseArgs({
    args,
    allowPositionals: true,
    options: {
      size: { type: 'string', default: '750x1334' },
      state: { type: 'string', default: '' },
      with: { type: 'string', default: '{}' },
      out: { type: 'string', default: 'out/shots' },
    },
  });
  const order = {
    names: positionals,
    sizes: values.size.split(',').map((size) => size.split('x').map(Number)),
    state: values.state,
    changes: JSON.parse(values.with),
    out: resolve(ROOT, values.out),
  };
  let studio;
  let answer = await ask(order);
  while (!answer) {
    if (studio?.exitCode) throw new Error(readFileSync(LOG, 'utf8'));
    if (!studio || studio.exitCode === 0) studio = openStudio();
    await setTimeout(50);
    answer = await ask(order);
  }
  for (const text of answer.complaints) console.error(text);
  for (const file of answer.pictures) console.log(file);
  return answer.pictures.length === order.names.length * order.sizes.length ? 0 : 1;
}
