/*
 * Drives a pulse with a hand-moved clock and checks the second at which it gives up the line:
 * still held one second before the expected patience has run out, lost right after it.
 */
import { expect, test } from 'vitest';
import { clock } from '#engine';
import { Pulse } from './Pulse.ts';

test.each([
  ['often is missed soon', 20, 0, 45],
  ['seldom is waited for', 60, 0, 120],
  ['often is missed sooner by who was asleep, and not at once', 20, 600, 10],
  ['never may be silent', 0, 0, Number.POSITIVE_INFINITY],
])('a server that gives signs of life %s', (_, gap, asleep, patience) => {
  let lost = false;
  const pulse = new Pulse(() => {
    lost = true;
    pulse.end();
  });
  pulse.begin();
  const pass = (seconds: number) => {
    for (let second = 0; second < seconds; second++) clock.advance(1000);
  };
  // The first beat only starts the measuring, so the second sets the longest gap: 20 gives max(45,
  // 40) = 45, 60 gives 120.
  for (let beats = 0; gap && beats < 2; beats++) {
    pass(gap);
    pulse.hear();
    pulse.beat();
  }
  clock.advance(asleep * 1000);
  pass(Math.min(patience, 1000) - 1);
  expect(lost).toBe(false);
  pass(1);
  expect(lost).toBe(patience < 1000);
  pulse.end();
});
