/*
 * Checks that a ServerClock reads on with the engine's clock between messages, and that its days
 * count from the opening.
 */
import { expect, test } from 'vitest';
import { clock } from '#engine';
import { startOf } from '#game/kyr/render/sysTools/calendar';
import { ServerClock } from './ServerClock.ts';

test('the server time runs on by itself, and only news sets it', () => {
  const server = new ServerClock();
  expect([server.srvSysSec, server.openSrvDay]).toEqual([Number.NaN, Number.NaN]);
  server.srvSysSec = 1000;
  clock.advance(2500);
  expect(server.srvSysSec).toBe(1002.5);
  // The repeated 1000 is compared with the last value received, not with the running 1002.5, so
  // the time isn't turned back.
  server.srvSysSec = 1000;
  expect(server.srvSysSec).toBe(1002.5);
  // 1001 is news and is taken, though it lies behind 1002.5.
  server.srvSysSec = 1001;
  expect(server.srvSysSec).toBe(1001);
});

test.each([
  [0, 1],
  [86_399, 1],
  [86_400, 2],
])('%i seconds after the opening it is day %i', (seconds, day) => {
  const server = new ServerClock();
  server.openSrvSec = startOf(1);
  server.srvSysSec = startOf(1) + seconds;
  expect(server.openSrvDay).toBe(day);
});
