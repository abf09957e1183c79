/*
 * Runs the engine's clocks, tweens, frame pacing and sleep detection on made-up times, so that no
 * result depends on the real one. Calls that fall due write into a shared log, and `after` plays
 * frames of given lengths and returns what was logged meanwhile. `Pace` and `Sleep` need no clock
 * and are handed their times directly. The clocks are shared by all tests, so what one leaves
 * waiting or changes there has to be undone before the next.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { advance, battleClock, clock, ease, onError, stopTweens, tween } from '#engine';
import { Pace } from './Pace.ts';
import { Sleep } from './Sleep.ts';

const owner = { name: 'owner' };
let heard: (string | number)[] = [];
/**
 * One function for many calls, because clocks tell waiting calls apart by owner and function, not
 * by argument.
 */
const hear = (what: string | number) => heard.push(what);

beforeEach(() => {
  heard = [];
});
// Tweens wait on a clock under themselves and not under `owner`, so this doesn't end them: a test
// has to let them run out or stop them.
afterEach(() => {
  clock.cancelAll(owner);
  battleClock.scale = 1;
});

/**
 * Each argument is one frame. The returned array is the live log: what is heard later without
 * another `after` is still added to it.
 */
function after(...steps: number[]): (string | number)[] {
  heard = [];
  for (const ms of steps) advance(ms);
  return heard;
}

test('once, loops and frames, in the order in which they fall due', () => {
  clock.once(30, owner, () => hear('30'));
  clock.once(20, owner, () => hear('20'));
  clock.loop(10, owner, () => hear('loop'));
  clock.frameOnce(2, owner, () => hear('frame 2'));
  expect(after(5)).toEqual([]);
  expect(after(10)).toEqual(['loop', 'frame 2']);
  // a long frame: the loop doesn't make up for what it missed
  expect(after(16)).toEqual(['20', 'loop', '30']);
  expect(after(10)).toEqual(['loop']);
});

test('the same owner and function replace what waits, unless both are asked for', () => {
  clock.once(10, owner, hear, 'first');
  clock.once(20, owner, hear, 'second');
  // At 16 ms the first call would have been due, so its time was replaced along with its argument.
  expect(after(16, 16)).toEqual(['second']);
  clock.alsoOnce(10, owner, hear, 'first');
  clock.alsoOnce(10, owner, hear, 'second');
  expect(after(16)).toEqual(['first', 'second']);
  clock.alsoOnce(10, owner, hear, 'first');
  clock.cancel(owner, hear);
  expect(after(16)).toEqual([]);
});

test('a call with 0 ms comes with the next frame, also when it is asked for within one', () => {
  clock.once(0, owner, () => {
    hear('a');
    clock.once(0, owner, hear, 'b');
  });
  expect(heard).toEqual([]);
  expect(after(16)).toEqual(['a']);
  expect(after(16)).toEqual(['b']);
});

test('what waits for the end of the frame runs once, and again only in the next frame', () => {
  function refresh(times: string) {
    hear(times);
    clock.later(owner, refresh, 'again');
    clock.later(owner, hear, 'after');
  }
  clock.once(0, owner, () => {
    clock.later(owner, refresh, 'once');
    clock.later(owner, refresh, 'twice');
    hear('frame');
  });
  // `refresh` asks for itself while it runs and has to wait a frame, or the frame would never end;
  // `hear` hasn't run yet and still gets its turn.
  expect(after(16)).toEqual(['frame', 'twice', 'after']);
  expect(after(16)).toEqual(['again', 'after']);
  clock.flush(owner, refresh);
  expect(heard).toEqual(['again', 'after', 'again']);
  clock.cancelAll(owner);
  expect(after(16)).toEqual([]);
});

test('frames are 60ths of a second, however many the device draws', () => {
  clock.frameLoop(10, owner, hear, 'ten');
  expect(after(...Array(30).fill(1000 / 60)).length).toBe(3);
  // Each of these frames counts as two 60ths: 15 of them make 30, and so three calls again.
  expect(after(...Array(15).fill(1000 / 30)).length).toBe(3);
});

test('the battle clock has a speed of its own, and 0 stops all that runs on it', () => {
  const hero = { x: 0 };
  battleClock.scale = 2;
  battleClock.once(40, owner, hear, 'hit');
  tween(hero, { x: 100 }, 100, { clock: battleClock });
  // 10 ms at double speed are 20 ms of battle: a fifth of the way, and too early for the hit at
  // 40.
  expect([after(10), hero.x]).toEqual([[], 20]);
  battleClock.scale = 0;
  expect([after(100), hero.x]).toEqual([[], 20]);
  battleClock.scale = 2;
  expect([after(10, 30), hero.x]).toEqual([['hit'], 100]);
});

test('one call that fails is reported, and the frame goes on', () => {
  const errors: unknown[] = [];
  onError((error) => errors.push(error));
  clock.once(0, owner, () => {
    throw new Error('broken');
  });
  clock.once(0, owner, hear, 'next');
  expect(after(16)).toEqual(['next']);
  expect(errors).toEqual([new Error('broken')]);
  onError((error, during) => console.error(`${during}:`, error));
});

test('a tween moves numbers, also within objects, from where they are when it sets out', () => {
  const target = { x: 0, pivot: { x: 10 } };
  const onStep = vi.fn();
  const onDone = vi.fn();
  tween(target, { x: 100, pivot: { x: 20 } }, 100, { delay: 50, onStep, onDone });
  after(25);
  target.x = 50;
  expect(onStep).not.toHaveBeenCalled();
  // The first 25 ms use up the delay, and only then is x read, as 50. Half the time later it is 50
  // + (100 - 50) / 2 = 75.
  after(25, 50);
  expect(target).toEqual({ x: 75, pivot: { x: 15 } });
  after(50, 50);
  expect(target).toEqual({ x: 100, pivot: { x: 20 } });
  expect([onStep.mock.lastCall, onDone.mock.calls.length]).toEqual([[1], 1]);
});

test('a tween can be paused, ended early, stopped and replaced', () => {
  const target = { x: 0, y: 0 };
  const done = vi.fn();
  const first = tween(target, { x: 100 }, 100, { onDone: done });
  after(10);
  first.pause();
  after(50);
  first.resume();
  after(10);
  expect(target.x).toBe(20);
  first.finish();
  expect([target.x, done.mock.calls.length, first.running]).toEqual([100, 1, false]);
  tween(target, { x: 0 }, 100, { onDone: done });
  tween(target, { y: 50 }, 100);
  after(50);
  expect(target).toEqual({ x: 50, y: 25 });
  // Stops the x tween too, though only y has a new goal: x stays at 50 and its `onDone` is never
  // called.
  tween(target, { y: 0 }, 50, { replace: true, ease: ease.backOut });
  after(50);
  expect(target).toEqual({ x: 50, y: 0 });
  tween(target, { y: 100 }, 100, { onDone: done });
  stopTweens(target);
  after(200);
  expect([target.y, done.mock.calls.length]).toEqual([0, 1]);
});

test('there are at most 60 frames a second, and a slower screen gets all of its own', () => {
  for (const [hertz, least, most] of [
    [30, 30, 30],
    [50, 50, 50],
    [59.9, 59, 60],
    [60.1, 60, 61],
    [90, 57, 61],
    [144, 57, 61],
  ] as const) {
    const pace = new Pace(0);
    const frames: number[] = [];
    for (let now = 1000 / hertz; now <= 1001; now += 1000 / hertz) {
      const ms = pace.frame(now);
      if (ms !== undefined) frames.push(ms);
    }
    expect([hertz, frames.length >= least, frames.length <= most]).toEqual([hertz, true, true]);
    // At 90 Hz about two of three frames are taken, with gaps of 11 and 22 ms.
    expect(Math.max(...frames)).toBeLessThan(Math.max(1000 / hertz + 1, 27));
  }
});

test('a device that has slept is noticed once, also after many short naps, and never by a date that was set back', () => {
  let [date, watch] = [5_000_000, 0];
  const sleep = new Sleep(date, watch);
  // Sleep moves the date alone, waking time moves both; a negative sleep is a date that was set
  // back.
  const after = (asleep: number, awake = 1000) => {
    date += asleep + awake;
    watch += awake;
    return sleep.wasLong(date, watch);
  };
  expect([after(7_200_000), after(0), after(0, 7_200_000)]).toEqual([true, false, false]);
  // The naps add up to 60 s at the third, past the limit of 45; then counting starts afresh.
  expect([after(20_000), after(20_000), after(20_000), after(20_000)]).toEqual([false, false, true, false]);
  expect([after(-3_600_000), after(60_000)]).toEqual([false, true]);
});
