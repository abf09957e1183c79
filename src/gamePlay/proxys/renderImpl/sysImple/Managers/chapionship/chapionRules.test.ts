import { expect, test } from 'vitest';
import { betSteps, bracketOf, payoutOf, placesOf, scoreOf, splitOf, stakeAt } from './chapionRules.ts';

test.each([
  [5, 12_000, 6],
  [7, 12_000, 9],
  [50, 11_000, 55],
])('%i coins at %i pay %i', (stake, ratio, payout) => {
  expect(payoutOf(stake, ratio)).toBe(payout);
});

test('the slider moves in tenths of what may be staked, or by single coins', () => {
  const steps = (most: number, owned: number) =>
    Array.from({ length: betSteps(most, owned) + 1 }, (_, step) => stakeAt(step, most, owned));
  expect(steps(100, 3)).toEqual([0, 1, 2, 3]);
  expect(steps(20, 60)).toEqual([0, 2, 4, 6, 8, 10, 12, 14, 16, 18, 20]);
  expect(steps(20, 0)).toEqual([0, 0]);
});

test.each([
  [0, 0, 200],
  [0, 7, 45],
  [7, 0, 355],
  [1, 3, 100],
])('a popularity of %i to %i gives the left %i of 400', (left, right, width) => {
  expect(splitOf(left, right, 400)).toBe(width);
});

test('a battle that has not been fought counts for nobody', () => {
  const battles = [1, 0, 0].map((fightindex) => ({ fightindex, winside: fightindex }));
  expect(scoreOf(battles)).toEqual([0, 1]);
});

test.each([
  [[0, 1, 2, 0], 8, ['ab', 'cd', 'ef', 'gh', 'ad', '', '']],
  [[2, 1, 1, 0], 8, ['ab', 'cd', 'ef', 'gh', '', 'fg', '']],
  [[0, 0, 0, 0, 1, 0], 8, ['ab', 'cd', 'ef', 'gh', 'ij', 'kl', 'jk']],
  [[1, 0], 4, ['ab', 'cd', 'bc']],
  [[], 4, ['', '', '']],
])(
  'after the results %j a bracket of %i foresees only matches whose both players are known',
  (results, players, pairs) => {
    const listed = results.map((winside, i) => ({ winside, leftSide: 'acegik'[i]!, rightSide: 'bdfhjl'[i]! }));
    expect(bracketOf(listed, players).map((match) => (match ? match.leftSide + match.rightSide : ''))).toEqual(pairs);
  },
);

test('a row of prizes begins after the one before', () => {
  const rows = [1, 2, 10, 20].map((index, i) => ({ id: i + 1, index }));
  expect(placesOf(rows).map(({ key1, key2 }) => `${key1}-${key2}`)).toEqual(['1-1', '2-2', '3-10', '11-20']);
});
