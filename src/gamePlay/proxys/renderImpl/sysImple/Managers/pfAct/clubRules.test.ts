/*
 * Checks the like total and the day of the round, at their edges.
 */
import { expect, test } from 'vitest';
import { dayOfRound, type Likes, withLikes } from './clubRules.ts';

test('likes add up over the days, each once, and never fall', () => {
  let kept: Likes | null = null;
  // Day 1 falling to 0 keeps 3; day 2 starts counting afresh and adds 1.
  const asked: [day: number, likes: number][] = [
    [1, 2],
    [1, 2],
    [1, 3],
    [1, 0],
    [2, 1],
    [2, 1],
  ];
  const totals = asked.map(([day, likes]) => {
    kept = withLikes(kept, day, likes);
    return kept.likeCount;
  });
  expect(totals).toEqual([2, 2, 3, 3, 4, 4]);
});

test('a round has fifteen days', () => {
  expect([0, 1, 15, 16, 30].map(dayOfRound)).toEqual([0, 1, 15, 1, 15]);
});
