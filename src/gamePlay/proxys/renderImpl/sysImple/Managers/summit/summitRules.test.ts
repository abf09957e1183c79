/*
 * Checks the numbering of teams with the score before each battle, and the filling of the ladder
 * bar.
 */
import { expect, test } from 'vitest';
import { ladderShare, scoresOf } from './summitRules.ts';

test('a team that fights on keeps its number, whoever of it has fallen, and a draw counts for nobody', () => {
  const scores = scoresOf([
    { left: [1, 2], right: [1, 7], result: 1 },
    { left: [2], right: [8], result: 0 },
    { left: [3], right: [9, 2], result: -1 },
    { left: [4], right: [2], result: 1 },
  ]);
  // Kinds are looked up per side: kind 2 belongs to team 1 on the left and to team 3 on the right.
  expect(scores.map(({ res, leftIndex, rightIndex }) => `${leftIndex} ${res} ${rightIndex}`)).toEqual([
    '1 0:0 1',
    '1 1:0 2',
    '2 1:0 3',
    '3 1:1 3',
  ]);
});

test.each([
  [0, 0.2],
  [200, 0.4],
  [400, 0.6],
  [700, 0.8],
  [5000, 1],
])('a score of %i fills %f of the ladder', (score, share) => {
  // For 700: (50 + 100 * (1 + 300 / 600)) / 250 = 0.8.
  expect(ladderShare(score, [0, 400, 1000], 50, 100, 250)).toBeCloseTo(share);
});
