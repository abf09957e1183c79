/*
 * Runs bringProgram against a simulated line and clock. The helper replaces the loader's transport
 * with one that delivers a unit per simulated second, then steps the clock until an outcome
 * appears, a failure being kept as its message. The second test bypasses the loader with hand-made
 * files.
 */
import { expect, test } from 'vitest';
import { clock, loader, onError } from '#engine';
import { besidePage, bringProgram } from './bringProgram.ts';

/** A file that takes a minute, and stalls at that second. */
async function bring(stallsAt: number): Promise<{ outcome: unknown; shares: number[] }> {
  let second = 0;
  loader.transport = (_address, signal, arrived) =>
    new Promise((done, fail) => {
      signal.addEventListener('abort', () => fail(signal.reason));
      clock.loop(1000, signal, () => {
        if (second >= stallsAt) return;
        if (second < 60) arrived(1, 60);
        else done(new Uint8Array(1));
      });
    });
  const shares: number[] = [];
  let outcome: unknown;
  bringProgram(
    [besidePage({ url: 'http://game/play.js', size: 1000 })],
    async () => 'the program',
    (share) => shares.push(share),
  )
    .catch((error) => error.message)
    .then((result) => {
      outcome = result;
    });
  for (; second < 100 && !outcome; second++) {
    clock.advance(1000);
    clock.finish();
    // The loop's condition reads outcome, which promise callbacks set; without yielding here they
    // could not run before all 100 seconds had passed.
    await new Promise((next) => setImmediate(next));
  }
  return { outcome, shares };
}

test('a program may take as long as it needs, while something of it arrives', async () => {
  const { outcome, shares } = await bring(Number.POSITIVE_INFINITY);
  expect(outcome).toBe('the program');
  expect(shares).toContain(0.5);
  onError(() => {});
  expect((await bring(20)).outcome).toBe('无法加载 http://game/play.js');
});

test('each file fills the bar by its weight, and nothing runs when one of them fails', async () => {
  const shares: number[] = [];
  let ran = false;
  const files = [
    { size: 900, fetch: () => Promise.reject(new Error('校验失败')) },
    { size: 100, fetch: async () => {} },
  ];
  const run = async () => {
    ran = true;
  };
  await expect(bringProgram(files, run, (share) => shares.push(share))).rejects.toThrow('校验失败');
  // Only the second file reports: 100 of 1000 gives 0.1. The failed one never counts its 900, and
  // run is reached only after every fetch has succeeded.
  expect([shares, ran]).toEqual([[0.1], false]);
});
