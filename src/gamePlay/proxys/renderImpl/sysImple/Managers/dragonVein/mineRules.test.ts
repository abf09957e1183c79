/*
 * Checks the rules of the mines against fixed parameters: what is collected and plundered, the
 * stages of a day, the end of digging, pioneers and overflow. Times are written as hours from one
 * midnight, which `at` turns into seconds, so a row can run into the next day.
 */
import { expect, test } from 'vitest';
import {
  doneAt,
  gatheredBy,
  getTotalCollectNum,
  overflowOf,
  plunderOf,
  rateAt,
  Stage,
  stageAt,
  stageEndAt,
} from './mineRules.ts';

const PARAMS: Record<number, number> = {
  852: 3000,
  853: 8,
  854: 14_400,
  855: 10_000,
  856: 22,
  857: 3600,
  858: 20_000,
  859: 23,
  861: 5000,
  881: 5000,
  882: 50,
};
/**
 * An id that isn't in the table gives `undefined`, and the figures based on it become NaN.
 */
const param = (id: number) => PARAMS[id]!;

/** Hours from 24 on are those of the next day. */
function at(time: string): number {
  // `Date` carries surplus hours over, so '33:00' is 09:00 of the next day.
  const [hours = 0, minutes = 0, seconds = 0] = time.split(':').map(Number);
  return new Date(2025, 5, 4, hours, minutes, seconds).getTime() / 1000;
}

// From 10:00 to 23:20, 720 minutes at 10 give 7200, 60 at double rate 1200, and 20 at half rate
// 100: 8500 in all.
test.each([
  ['10:00', '12:30', 1500, 450],
  ['10:00', '15:00', 2400, 720],
  ['10:00', '22:30', 7800, 2340],
  ['10:00', '23:20', 8500, 2550],
  ['22:15', '23:20', 1000, 300],
  ['22:15', '22:45', 600, 180],
  ['10:00', '33:00', 11_700, 3510],
  ['10:00', '46:01', 0, 0],
  ['10:00:01', '10:00', 0, 0],
])('a mine taken at %s has by %s collected %i, of which %i can be plundered', (since, now, amount, plunder) => {
  const collected = getTotalCollectNum({ since: at(since), itemNum: 10, boost: 1 }, at(now), param);
  expect([collected, plunderOf(collected, param)]).toEqual([amount, plunder]);
});

// Three minutes at 3 a minute, raised by half, make 13.5, which is cut to 13.
test('an addition raises the rate and all that was collected, in whole pieces', () => {
  const digging = { since: at('10:00'), itemNum: 3, boost: 1.5 };
  expect(rateAt(at('22:10'), digging, param)).toBe(9);
  expect(getTotalCollectNum(digging, at('10:03'), param)).toBe(13);
});

test.each([
  ['07:59:30', 23, Stage.TRUCE, 30],
  ['08:00', 23, Stage.FIRST, 50_400],
  ['22:00', 23, Stage.SECOND, 3600],
  ['23:30', 23, Stage.TRUCE, 30_600],
  ['22:30', 22, Stage.TRUCE, 34_200],
])('at %s, with a truce from %i, it is stage %i for %i s more', (time, truce, stage, left) => {
  // A truce from 22 leaves no second stage, as that would begin at the same hour.
  const own = (id: number) => (id === 859 ? truce : param(id));
  expect([stageAt(at(time), own), stageEndAt(at(time), own) - at(time)]).toEqual([stage, left]);
});

// Four hours from 20:30 end at 00:30, within the truce, so digging goes on until 08:00, here
// 32:00. From 34:00 the season's end cuts it short.
test.each([
  ['10:00', '14:00'],
  ['20:30', '32:00'],
  ['22:30', '32:00'],
  ['34:00', '36:00'],
])('a mine taken at %s is dug until %s, in a season that ends at 36:00', (since, end) => {
  expect(doneAt(at(since), at('36:00'), param)).toBe(at(end));
});

// A cap of -1 means none: 90,000 s are 1500 minutes, at 2 each 3000. Of 51 points too many, half
// is 25.5, cut to 25.
test('pioneers count whole minutes up to their cap, and the overflow has its own', () => {
  const gathered = (maxValue: number, elapsed: number) => gatheredBy({ itemNum: 2, maxValue }, elapsed).amount;
  expect([gathered(43_200, 30), gathered(43_200, 90), gathered(43_200, 90_000), gathered(-1, 90_000)]).toEqual([
    0, 2, 1440, 3000,
  ]);
  expect([900, 1051, 1200].map((points) => overflowOf(points, 1000, param))).toEqual([0, 25, 50]);
});
