/*
 * Checks the pure rules of a track on five made-up levels: how the line of progress fills, where
 * the list scrolls, and when further points bring nothing.
 */
import { expect, test } from 'vitest';
import { MineParam } from '../dragonVein/DragonVeinCmd.ts';
import type { RewardTpl } from './RewardTpl.ts';
import { RewardType } from './RewardType.ts';
import { isComplete, lineOf, scrollIndexOf, type TrackLevel } from './trackRules.ts';

const ROWS = [100, 200, 400, 500, 600].map((con) => ({ con }) as RewardTpl);

/**
 * The free rewards of the first `claimed` levels are taken, and the paid part isn't bought.
 */
const track = (score: number, claimed = 0): TrackLevel[] =>
  ROWS.map((tpl, at) => ({
    tpl,
    preTpl: ROWS[at - 1],
    nextTpl: ROWS[at + 1],
    score,
    canGet: score >= tpl.con,
    freeGot: at < claimed,
    rmbGot: false,
    pay: false,
  }));

// Each half ends midway to the neighbour. With 125 points, the half below level 0 runs from 100 to
// 150 and is filled by 25 / 50 = 0.5.
test.each([
  [125, 0, { up: undefined, down: 0.5 }],
  [125, 1, { up: 0, down: 0 }],
  [350, 1, { up: 1, down: 1 }],
  [350, 2, { up: 0.5, down: 0 }],
  [9000, 4, { up: 1, down: undefined }],
])('with %i points the line around level %i is %o', (score, at, line) => {
  expect(lineOf(track(score)[at]!)).toEqual(line);
});

// With 500 points the goal is position 4. It scrolls to 4 - 2 = 2 while something waits, otherwise
// to 4 - 1 = 3.
test.each([
  ['nothing is reached', track(0), 0],
  ['something waits', track(500, 1), 2],
  ['all that is reached is claimed', track(500, 4), 3],
  ['all is reached', track(600), 4],
])('the list scrolls to the next goal when %s', (_, levels, index) => {
  expect(scrollIndexOf(levels)).toBe(index);
});

const { DRAGON_VEIN, DAILY_REWARD } = RewardType;
const param = (id: number) => ({ [MineParam.OVERFLOW_RATE]: 1000, [MineParam.OVERFLOW_CAP]: 50 })[id]!;

test.each([
  ['a track with a level left', DAILY_REWARD, true, 599, false],
  ['a full track', DAILY_REWARD, true, 600, true],
  ["a full war book that wasn't bought", DRAGON_VEIN, false, 600, true],
  ['one that was', DRAGON_VEIN, true, 600, false],
  ['one that pays no more for further points', DRAGON_VEIN, true, 1100, true],
])('%s is complete or not', (_, type, pay, score, complete) => {
  const levels = track(score).map((level) => ({ ...level, pay, tpl: { ...level.tpl, type } }));
  expect(isComplete(levels, param)).toBe(complete);
});
