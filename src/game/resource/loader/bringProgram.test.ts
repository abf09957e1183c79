import { expect, test } from 'vitest';
import { clock, loader, onError } from '#engine';
import { bringProgram } from './bringProgram.ts';

/** A file that takes a minute, and stalls at that second. */
async function bring(stallsAt: number): Promise<{ outcome: unknown; shares: number[] }> {
  let second = 0;
  loader.transport = (_address, signal, arrived) =>
    new Promise((done, fail) => {
      signal.addEventListener('abort', () => fail(signal.reason));
      clock.loop(1000, signal, () => {
        if (second >= stallsAt) return;
        if (second < 60) arrived(second / 60);
        else done(new Uint8Array(1));
      });
    });
  const shares: number[] = [];
  let outcome: unknown;
  bringProgram(
    ['http://game/play.js'],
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
