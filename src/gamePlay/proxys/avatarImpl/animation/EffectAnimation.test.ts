/*
 * Plays effects painted frame by frame on a headless stage, against a transport that answers from
 * memory: one small atlas for every address ending in .json, a picture for the rest, and a failure
 * for effect 404. Each test moves time itself through pass().
 */
import { beforeEach, expect, test } from 'vitest';
import { advance, loader, onError, stage, startHeadless } from '#engine';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import { PNG } from '../../../../../tests/models.ts';

startHeadless();

const frame = [0, 0, 0, 2, 2];
const ATLAS = {
  pages: ['A0.webp'],
  frames: { 'puff/1.png': frame, 'puff/2.png': frame, 'puff/3.png': frame },
  slices: {},
};

let asked: string[];

beforeEach(() => {
  asked = [];
  for (const child of [...stage.children]) child.destroy();
  onError(() => {});
  loader.transport = async (address) => {
    asked.push(address);
    if (address.startsWith('effect/404')) throw new Error('404');
    return address.endsWith('.json') ? new TextEncoder().encode(JSON.stringify(ATLAS)) : PNG;
  };
});

/**
 * Six rounds let promises settle between frames of 0 ms, so files arrive before any time counts.
 */
async function pass(ms = 0): Promise<void> {
  for (let i = 0; i < 6; i++) {
    await new Promise((next) => setImmediate(next));
    advance(0);
  }
  for (; ms > 0; ms -= 20) advance(Math.min(ms, 20));
}

test('frame after frame in the time that was asked for, and then it is gone', async () => {
  const puff = ResGetTools.playEffect(stage, 7, 'start', false, 300)!;
  let ends = 0;
  puff.on('effectComplete', puff, () => ends++);
  await pass(150);
  // Three frames in 300 ms give an interval of 100, and 150 / 100 rounds to 2.
  expect([asked[0], puff.frames.length, Math.round(puff.time / puff.interval)]).toEqual([
    'effect/7/start/A0.json',
    3,
    2,
  ]);
  // Directions run from 0 to 7, so both calls are ignored and load nothing.
  puff.changeDir(8);
  puff.changeDir(-1);
  expect(puff.dir).toBe(0);
  await pass(170);
  expect([ends, puff.destroyed]).toEqual([1, true]);
});

test('one that is missing ends at once, as far as others wait for it', async () => {
  const puff = ResGetTools.playEffect(stage, 404)!;
  await pass(20);
  expect(puff.destroyed).toBe(true);
});
