/*
 * Plays a small arm with a hand on it, moves time on with advance, and compares where the light in
 * the hand is, what time the skeleton has reached and how often it stopped. Before each test the
 * figure goes through encodeSkeleton and decodeSkeleton, so what is played has the rounding of the
 * stored form. The skeleton, its errors and its count of stops are shared variables, made anew
 * each time.
 */
import { TextureSource } from 'pixi.js';
import { beforeEach, expect, test } from 'vitest';
import { advance, battleClock, onError, Skeleton, SkeletonTemplate, stage, startHeadless } from '#engine';
import { decodeSkeleton, encodeSkeleton, RATE, type SkeletonData, samplesOf } from './format.ts';

startHeadless();

/**
 * Both ends are included: 1000 ms make 31 samples, with shares from 0/30 to 30/30.
 */
const values = (time: number, value: (share: number) => number) =>
  Array.from({ length: samplesOf(time) }, (_, i) => value(i / (samplesOf(time) - 1)));

/** An arm of 100 that hangs on a shoulder at 10, 0 and swings to the front and back; its hand holds a light. */
const ARM: SkeletonData = {
  bones: [
    { name: 'shoulder', parent: -1, x: 10, y: 0 },
    { name: 'hand', parent: 0, x: 10, y: 100, rest: { turn: 30 } },
  ],
  pictures: [
    { x: 0, y: 0, width: 10, height: 10, left: 5, top: 95, scale: 1 },
    { x: 10, y: 0, width: 20, height: 20, left: 0, top: 90, scale: 1 },
  ],
  slots: [{ name: 'light', bone: 1, picture: 0 }],
  motions: [
    {
      names: ['swing', 'attack'],
      time: 1000,
      tracks: [{ bone: 0, channel: 'turn', values: values(1000, (share) => -90 * Math.sin(share * Math.PI)) }],
      changes: [[0, RATE / 2, 1]],
    },
    { names: ['idle'], time: 400, tracks: [], changes: [] },
  ],
};

let errors: string[];
let skeleton: Skeleton;
let stops: number;

beforeEach(() => {
  errors = [];
  onError((error, during) => errors.push(`${during}: ${(error as Error).message}`));
  const data = decodeSkeleton(encodeSkeleton(ARM));
  skeleton?.destroy();
  skeleton = stage.addChild(
    new Skeleton(new SkeletonTemplate(data, 'arm.webp', new TextureSource({ width: 64, height: 64 }))),
  );
  stops = 0;
  skeleton.on('stopped', skeleton, () => stops++);
});

function hand(): string {
  const { x, y } = skeleton.placeOf('light')!;
  return `${Math.round(x)} ${Math.round(y)}`;
}

test('a file keeps the motion: the hand swings about the shoulder', () => {
  skeleton.play('swing');
  const places = [0, 500, 1000].map((time) => {
    skeleton.time = time;
    return hand();
  });
  // At 500 ms, sample 15 turns the shoulder by -90 degrees, which carries the hand from 100 below
  // it to 100 beside it: 10 + 100, 0. The picture changes at that same sample, but both pictures
  // have their middle on the hand's joint, so neither the change nor the hand's own turn of 30
  // shows here.
  expect(places).toEqual(['10 100', '110 0', '10 100']);
  expect(skeleton.placeOf('tail')).toBeUndefined();
});

test('a motion ends once, in the time of its cycle, and asking again for the same changes nothing', () => {
  skeleton.play('swing', { cycle: 500 });
  advance(300);
  expect(skeleton.time).toBe(600);
  skeleton.play('swing', { cycle: 500 });
  expect(skeleton.time).toBe(600);
  skeleton.play('swing', { cycle: 500, force: true });
  expect(skeleton.time).toBe(0);
  // A cycle of 500 for a length of 1000 makes the rate 2, so 499 ms reach 998, just short of the
  // end.
  advance(499);
  expect(stops).toBe(0);
  advance(16);
  advance(500);
  expect([stops, skeleton.time, skeleton.playing]).toEqual([1, 1000, false]);
});

test('the battle clock slows it down and holds it; a hidden loop rests, a hidden blow still lands', () => {
  skeleton.clock = battleClock;
  skeleton.play('swing', { loop: true });
  battleClock.scale = 0;
  advance(100);
  battleClock.scale = 2;
  advance(100);
  battleClock.scale = 1;
  expect(skeleton.time).toBe(200);
  skeleton.removeSelf();
  advance(100);
  expect(skeleton.time).toBe(200);
  // Not looping makes this another way of playing, so it starts from 0, and it ticks although
  // nobody sees it.
  skeleton.play('swing');
  advance(1000);
  expect(stops).toBe(1);
});

test('what it plays outlives its template and goes over to another player', () => {
  const { template } = skeleton;
  skeleton.play('swing', { loop: true });
  advance(300);
  // Without a template the length is 0, so the time waits at 300 while the state stays playing.
  skeleton.template = null;
  advance(300);
  skeleton.template = template;
  advance(100);
  expect(skeleton.time).toBe(400);
  const other = new Skeleton(template);
  other.copyFrom(skeleton);
  expect([other.motion, other.time, other.playing]).toEqual(['swing', 400, true]);
  skeleton.pause();
  advance(100);
  expect(skeleton.time).toBe(400);
});

test('a motion that is missing is reported once and stands at rest', () => {
  // Both share one template, and it is the template that remembers which names it has reported.
  for (const one of [skeleton, new Skeleton(skeleton.template)]) one.play('dance', { loop: true });
  advance(100);
  expect(errors).toEqual(['playing arm.webp: 动作不存在-》arm---dance']);
  expect(hand()).toBe('10 100');
  expect([skeleton.duration(), skeleton.duration('attack')]).toEqual([0, 1000]);
});
