/*
 * Checks `Making` together with the worker threads of `hire`, using a small painter written to a
 * temporary folder. Late icons block their thread until both pictures of the shop's atlas are
 * painted, so the test only gets through if `bring` moves those ahead in the queue. It also sees
 * that an unknown path returns at once and that a failing picture leaves the others alone.
 */
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { availableParallelism, tmpdir } from 'node:os';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { expect, onTestFinished, test } from 'vitest';
import { hire } from '../../world/art/hands.ts';
import { Making } from './Making.ts';

/** It paints most icons only when the shop's signs are there: were these not preferred, it would wait for ever. */
const PAINTER = `
import { parentPort, workerData } from 'node:worker_threads';
const { signs } = workerData;
parentPort!.on('message', ({ address, isLate }) => {
  if (address === 'icon/broken.png') throw new Error('a typo');
  if (address.startsWith('ui/shop/')) Atomics.add(signs, 0, 1);
  else while (isLate && Atomics.load(signs, 0) < 2) Atomics.wait(signs, 1, 0, 5);
  parentPort!.postMessage(address);
});`;

test('a file that is asked for is made next, with all that lies on it, and one that fails stops no other', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'making-'));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  const program = join(folder, 'painter.ts');
  writeFileSync(program, PAINTER);
  // Shared by all threads. Slot 0 counts the shop's painted pictures; slot 1 stays 0, so waiting
  // on it is merely a pause of 5 ms.
  const signs = new Int32Array(new SharedArrayBuffer(8));
  const paint = hire<{ address: string; isLate?: boolean }, string>(pathToFileURL(program), { signs });
  const making = new Making();

  const cores = availableParallelism();
  const icons = Array.from({ length: cores * 3 }, (_, i) => {
    const address = `icon/${i}.png`;
    // The first icons, one a core, are painted without waiting. With 4 cores that makes 12 icons,
    // of which 8 are late.
    const made = paint({ address, isLate: i >= cores });
    making.add(address, made);
    return made;
  });
  const failure = paint({ address: 'icon/broken.png' }).catch(({ message }) => message);
  making.add(
    'res/atlas/ui/shop.json',
    Promise.all(['cup', 'sign'].map((name) => paint({ address: `ui/shop/${name}.png` }))),
  );

  // Added as `.json` but asked for as `.webp`: endings are ignored when names are compared.
  await making.bring('res/atlas/ui/shop.webp');
  await making.bring('icon/unknown.png');
  // The atlas counts as one thing beside the icons, and the broken icon was never added: 12 icons
  // make a count of 13.
  expect(await Promise.all(icons)).toHaveLength(making.count - 1);
  expect(making.left).toBe(0);
  expect(await failure).toBe('icon/broken.png: a typo');
});
