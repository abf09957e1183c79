/*
 * Plays effects, voices and music through the one shared `sound` and checks which channels still
 * run, which report their end and which files are fetched. The loader's transport is replaced by
 * one that answers with 300 ms of silence and notes each .mp3 in `asked`. Loads need real time and
 * sounds need engine time, so the tests wait for the first and move the second with `advance`.
 */
import { beforeEach, expect, test } from 'vitest';
import { advance, loader, onError, sound, startHeadless } from '#engine';

startHeadless();

/** Silence of so many ms, as a WAV of 6000 samples a second. */
function silence(ms: number): Uint8Array<ArrayBuffer> {
  const samples = ms * 6;
  // The middle of unsigned 8-bit samples is 128, so zeros wouldn't be silence. 300 ms give 1800
  // samples and 1844 bytes, which Node, dividing by 6, takes for about 307 ms.
  const bytes = new Uint8Array(44 + samples).fill(128, 44);
  const view = new DataView(bytes.buffer);
  const text = (at: number, word: string) => bytes.set(new TextEncoder().encode(word), at);
  text(0, 'RIFF');
  view.setUint32(4, 36 + samples, true);
  text(8, 'WAVEfmt ');
  view.setUint32(16, 16, true);
  view.setUint16(20, 1, true);
  view.setUint16(22, 1, true);
  view.setUint32(24, 6000, true);
  view.setUint32(28, 6000, true);
  view.setUint16(32, 1, true);
  view.setUint16(34, 8, true);
  text(36, 'data');
  view.setUint32(40, samples, true);
  return bytes;
}

let asked: string[];

beforeEach(() => {
  asked = [];
  loader.transport = async (url) => {
    // in a browser, pictures that other tests have missed are asked for again, too
    if (url.endsWith('.mp3')) asked.push(url);
    return silence(300);
  };
  // `sound` outlives each test, and the first one leaves it at double speed.
  sound.rate = 1;
});

/** Lets whatever was asked for arrive. */
async function loaded(): Promise<void> {
  for (advance(16); loader.pending; advance(16)) await new Promise((done) => setTimeout(done, 5));
}

test('an effect ends by itself, sooner in a faster battle; a stopped one says nothing', async () => {
  const ended: string[] = [];
  sound.play('a.mp3', { done: () => ended.push('a') });
  // `play` has already taken the rate for "a", so only the later two are faster, though none has
  // loaded yet.
  sound.rate = 2;
  sound.play('b.mp3', { done: () => ended.push('b') });
  const stopped = sound.play('c.mp3', { done: () => ended.push('c') });
  await loaded();
  stopped.stop();
  // At double speed "b" lasts about 154 ms and is over, while "a" needs its full 307 ms.
  advance(170);
  expect(ended).toEqual(['b']);
  advance(170);
  expect(ended).toEqual(['b', 'a']);
});

test('a new voice cuts off the last one, and only that', async () => {
  const blow = sound.play('blow.mp3');
  const first = sound.play('first.mp3', { voice: true });
  const second = sound.play('second.mp3', { voice: true });
  await loaded();
  expect([blow, first, second].map(({ playing }) => playing)).toEqual([true, false, true]);
  sound.stopAll();
  expect([blow.playing, second.playing]).toEqual([false, false]);
});

test('a sound that arrives late is left out', async () => {
  let ended = false;
  const late = sound.play('late.mp3', { done: () => (ended = true) });
  // No promise can settle during this call, so the clip arrives past the limit of 1000 ms and the
  // channel finishes without starting.
  advance(1500);
  await loaded();
  expect([late.playing, ended]).toEqual([false, true]);
});

test('the same tune goes on, another one replaces it, also while it still loads', async () => {
  sound.playMusic('city.mp3');
  sound.playMusic('city.mp3');
  sound.playMusic('battle.mp3');
  await loaded();
  sound.playMusic('battle.mp3');
  await loaded();
  // "city.mp3" was cancelled before it reached the transport, and asking for the current tune
  // again returns at once.
  expect(asked).toEqual(['battle.mp3']);
  expect(sound.musicUrl).toBe('battle.mp3');
  sound.stopMusic();
  sound.playMusic('battle.mp3');
  await loaded();
  expect(asked).toHaveLength(2);
});

test('a tune that the net has lost comes when that is back', async () => {
  onError(() => {});
  const { transport } = loader;
  // This transport notes nothing, so `asked` holds just the later attempt, which the clock sets
  // off.
  loader.transport = () => Promise.reject(new Error('no net'));
  sound.playMusic('lost.mp3');
  await loaded();
  loader.transport = transport;
  advance(10_000);
  await loaded();
  expect(asked).toEqual(['lost.mp3']);
});
