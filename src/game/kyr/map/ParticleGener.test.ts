/*
 * Runs a generator on a clock moved by hand and compares the places, alpha and number of the
 * particles it brings forth. Chance is fixed at 0, so a range yields its low end: particles fly at
 * angle 0 and bursts come 500 ms apart. Node and generator are new for each test, but the running
 * generators and the particles are kept in shared static state, so nothing may be left over from
 * the test before.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { advance, clock, Sprite, stage, startHeadless } from '#engine';
import { Particle } from './Particle.ts';
import { ParticleEmitType } from './ParticleEmitType.ts';
import { ParticleGener } from './ParticleGener.ts';

startHeadless();

let tree: Sprite;
let petals: ParticleGener;

beforeEach(() => {
  vi.spyOn(Math, 'random').mockReturnValue(0);
  // Outlasts the 1,000 + 500 ms that a particle of the test before may still have to live.
  pass(20_000);
  tree = stage.addChild(new Sprite()).pos(100, 100);
  petals = new ParticleGener(tree, 10, 20);
  Object.assign(petals, { emitNum: 2, emitSpeed: [0.1, 0.1], liveDura: [1000, 1000], dieDura: [500, 500] });
  petals.resGenMethod = () => new Sprite();
  return () => {
    petals.stop();
    vi.restoreAllMocks();
  };
});

/** As the map does it, only more evenly. */
function pass(ms: number): void {
  for (; ms > 0; ms -= 50) {
    advance(50);
    ParticleGener.updateInstances(clock.now);
    Particle.updateInstances(clock.now);
  }
}

const places = (of: Sprite) => of.children.map(({ x, y }) => [Math.round(x), Math.round(y)]);

test('petals fly, fall, fade and come again as they were', () => {
  petals.dieChangeArgs = { alpha: 0 };
  petals.start();
  petals.stop();
  expect(places(tree)).toEqual([
    [10, 20],
    [10, 20],
  ]);
  const [first] = tree.children;
  pass(1000);
  // 0.1 px a ms to the right, and half of 0.002 by the square of the time down
  expect(places(tree)[0]).toEqual([110, 1020]);
  // Half of the 500 ms of dying: alpha is halfway to 0, and the place stays because `dieMoving` is
  // false.
  pass(250);
  expect([places(tree)[0], first!.alpha]).toEqual([[110, 1020], 0.5]);
  pass(300);
  expect(tree.children.length).toBe(0);
  petals.start();
  expect([tree.children.includes(first!), first!.alpha]).toEqual([true, 1]);
});

test('bursts come by themselves, pause, and go on; without a look nothing comes', () => {
  petals.start();
  pass(500);
  expect(tree.children.length).toBe(4);
  // Bursts came at 0 and 500. The next start is due at 500 + 600 = 1,100, so at 1,050 there are
  // still four.
  petals.suspend(600);
  pass(550);
  expect(tree.children.length).toBe(4);
  pass(50);
  expect(tree.children.length).toBe(6);
  petals.resGenMethod = undefined;
  pass(2000);
  expect(tree.children.length).toBe(0);
});

test('what was destroyed in flight never comes again', () => {
  petals.start();
  petals.stop();
  tree.destroy();
  pass(2000);
  // It asks for 20 particles, so the two that went down with the tree would turn up here if they
  // were used again.
  const other = new ParticleGener(stage.addChild(new Sprite()));
  other.resGenMethod = petals.resGenMethod;
  other.start();
  other.stop();
  expect(other.attachObj.children.length).toBe(other.emitNum);
});

test('they begin anywhere in a rectangle, and another node may carry them', () => {
  const wind = stage.addChild(new Sprite()).pos(50, 0);
  petals.emitObj = wind;
  petals.emitType = ParticleEmitType.CUSTOM;
  // Chance 0 picks the corner, counted from the tree: 100 + 5 - 50 = 55 and 100 + 6 - 0 = 106 as
  // the wind sees it.
  petals.emitRect = { x: 5, y: 6, width: 50, height: 50 };
  petals.start();
  expect(places(wind)).toEqual([
    [55, 106],
    [55, 106],
  ]);
});
