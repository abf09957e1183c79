/*
 * Checks the time formats, the countdowns on labels and the counting timer without real waiting.
 * Before each test the engine starts headless and the server's second is set to the same value,
 * from which the ends are reckoned. `pass` then moves the clock on, so that timers fire and their
 * labels or listeners can be read.
 */
import { beforeEach, expect, test } from 'vitest';
import { advance, Label, startHeadless } from '#engine';
import { KYRRender } from '#game/kyr/render/KYRRender';
import { TimerCountMode, TimerServer } from './TimerServer.ts';
import { formatByDate, formatByMiniSec, formatByUnits, getDismode, getDownStrBySec } from './timeFormat.ts';

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;
const SERVER_TIME = 1_700_000_000;

beforeEach(() => {
  startHeadless();
  KYRRender.logicData = { srvSysSec: SERVER_TIME };
});

function pass(ms: number): void {
  for (let left = ms; left > 0; left -= 20) advance(20);
}

test('formats', () => {
  const date = new Date(2024, 2, 5, 9, 7, 3);
  expect(formatByDate('[yy]-[momo]-[dd] [hh]:[mm]:[ss], [h].[m].[s] [x]', date)).toBe('2024-3-5 09:07:03, 9.7.3 [x]');
  // `[hour]` tells all 25 hours, while `[hh]` beside `[day]` tells only the 1 left over.
  expect(formatByMiniSec('[day]天[hh]小时 [hour]:[mm]:[ss]', 25 * HOUR, true)).toBe('1天1小时 25:00:00');
  expect(formatByMiniSec('[hour]:[mm]:[ss]后刷新', 7 * HOUR, true)).toBe('07:00:00后刷新');
  expect(formatByMiniSec('[hourhour]', 5 * HOUR, true)).toBe('05');
  expect(formatByMiniSec('[hh]小时[mm]分', DAY + 900, true)).toBe('24小时0分');
  expect(getDownStrBySec(DAY)).toBe('1天');
  expect(getDismode(DAY)).toBe('[hh]小时[mm]分钟');
  const words = ['天', '时', '分', '秒'];
  expect([26 * HOUR, 90 * MINUTE, 90_000, 0].map((ms) => formatByUnits(ms, words, '分钟'))).toEqual([
    '1天2时',
    '1时30分钟',
    '1 分30秒',
    '',
  ]);
});

test.each([
  ['a moment of the server', SERVER_TIME + 90, '1分钟30秒'],
  ['some seconds', 5400, '1小时30分钟'],
])('a countdown to %s ends once, at its time', (_, end, text) => {
  const label = new Label();
  const owner = { ends: 0 };
  function onEnd(this: typeof owner): void {
    this.ends++;
  }
  TimerServer.countDown(end, owner, label, onEnd);
  expect(label.text).toBe(text);
  // 5400 is itself a length in seconds, while the moment lies 90 s ahead. At 100 ms before the end
  // the label still shows the tick at 500 ms left, cut to 0 seconds.
  pass((end < SERVER_TIME ? end : 90) * 1000 - 100);
  expect([label.text, owner.ends]).toEqual(['0分钟0秒', 0]);
  pass(2000);
  expect([label.text, owner.ends]).toEqual(['', 1]);
});

test('a moment that has passed ends at once; 0 stops the countdown and clears its label', () => {
  const label = new Label();
  const owner = 27;
  let ends = 0;
  const onEnd = () => ends++;
  TimerServer.countDown(SERVER_TIME - 5, owner, label, onEnd);
  expect(ends).toBe(1);
  // Label and `onEnd` are left out, so those of the first call for 27 stay in use.
  TimerServer.countDown(SERVER_TIME + 60, owner);
  expect(label.text).toBe('1分钟0秒');
  TimerServer.countDown(0, owner);
  pass(2000);
  expect([label.text, ends]).toEqual(['', 1]);
});

test('countdowns to the same moment tick together, whenever they were begun', () => {
  const labels = [0.007, 0.307].map((begun) => {
    const label = new Label();
    KYRRender.logicData = { srvSysSec: SERVER_TIME + begun };
    // The first has 59,993 ms left and, 300 ms later, 59,693, as many as the second starts with.
    // Their first ticks come after 493 and 193 ms, both at 59,500 left.
    TimerServer.countDown(SERVER_TIME + 60, label, label);
    pass(300);
    return label;
  });
  for (let i = 0; i < 100; i++) {
    expect(labels[0]!.text).toBe(labels[1]!.text);
    pass(20);
  }
});

test('counts up after a delay, and not when stopped', () => {
  const timer = new TimerServer(TimerCountMode.COUNT_FORWARD, true, '[s]');
  const told: string[] = [];
  timer.timerListener = (_, text) => told.push(text);
  // Tells 3000, 4000 and 5000 ms at 2000, 3000 and 4000 ms from now; the checks fall at 1980 and
  // 4080.
  timer.startCount(3000, 2000, 1000);
  pass(1980);
  expect(told).toEqual([]);
  pass(2100);
  expect(told).toEqual(['3', '4', '5']);
  timer.stopCount();
  pass(3000);
  expect(told).toHaveLength(3);
});
