/*
 * Checks movements that return to their start, blinking in step and a pulse of brightness. The
 * engine starts once for all tests, so the static state of `YYBling` lasts through the file;
 * `pass` moves the time on in steps of 10 ms.
 */
import { expect, test } from 'vitest';
import { advance, battleClock, Sprite, stage, startHeadless } from '#engine';
import { MyFilters } from './MyFilters.ts';
import { YYBling } from './YYBling.ts';
import { YYTween } from './YYTween.ts';

startHeadless();

const pass = (ms: number) => {
  for (let left = ms; left > 0; left -= 10) advance(10);
};

test('there and back, for ever or once', () => {
  const node = new Sprite();
  YYTween.to(node, { x: 100 }, 100);
  pass(100);
  expect(node.x).toBe(100);
  pass(100);
  expect(node.x).toBe(0);
  pass(50);
  expect(node.x).toBe(50);

  const ended: unknown[] = [];
  // Home is 50, where the endless movement stands when this one replaces it. 250 ms out, 2000 of
  // rest and 250 back make 2500, between the two checks.
  YYTween.toOnce(node, { x: 90 }, 250, undefined, undefined, true, 2000, (again) => ended.push(again));
  pass(2490);
  expect(ended).toEqual([]);
  pass(20);
  expect([node.x, ended]).toEqual([50, [false]]);
});

test('a shake begins where the last one did, on the clock of fights too', () => {
  const node = new Sprite().pos(10, 10);
  YYTween.shake(node, 40, 0, 1000);
  pass(200);
  expect(node.x).toBeGreaterThan(30);
  battleClock.scale = 0;
  // The node is put back to 10, 10 before the new shake reads its home, and at scale 0 it stays
  // there.
  YYTween.shake(node, 0, 40, 1000, true);
  pass(100);
  expect([node.x, node.y]).toEqual([10, 10]);
  battleClock.scale = 1;
  pass(1010);
  expect([node.x, node.y]).toEqual([10, 10]);
});

test('all that blinks does so in step, as long as it can be seen', () => {
  const [seen, unseen] = [stage.addChild(new Sprite()), new Sprite()];
  YYBling.register(unseen, 100);
  // The 900 has no effect, as the first node set the pace: after 50 of 100 ms alpha is 0.5.
  YYBling.register(seen, 900);
  pass(50);
  expect([seen.alpha, unseen.alpha]).toEqual([expect.closeTo(0.5, 1), 1]);
  stage.addChild(unseen);
  pass(20);
  expect(unseen.alpha).toBe(seen.alpha);
  YYBling.unregister(seen);
  pass(20);
  expect([seen.alpha, unseen.alpha < 1]).toEqual([1, true]);
});

test('a pulse grows and fades in 800 ms', () => {
  const node = new Sprite();
  MyFilters.yyBright(node, 10);
  const added = () => node.filters[0]!.matrix[4]!;
  pass(400);
  expect(added()).toBeCloseTo(100);
  pass(400);
  expect(added()).toBeCloseTo(20);
  MyFilters.stopBright(node);
  expect(node.filters).toEqual([]);
});
