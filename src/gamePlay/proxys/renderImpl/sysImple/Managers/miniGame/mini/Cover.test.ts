/*
 * Takes overlapping and overhanging rectangles out of a three-by-two picture, checking the answer
 * and the remaining count after each.
 */
import { expect, test } from 'vitest';
import { Cover } from './Cover.ts';

test('only what could be seen counts, once, and nothing beyond the edges', () => {
  const alphas = [0, 255, 1, 255, 255, 0];
  const cover = new Cover(3, 2, Uint8ClampedArray.from(alphas.flatMap((alpha) => [9, 9, 9, alpha])));
  const after = (x: number, y: number) => [cover.erase(x, y, 2, 2), cover.left];
  // An alpha of 1 counts as much as 255; only the two zeros don't.
  expect(cover.left).toBe(4);
  expect([after(-1, -1), after(2, -1), after(2, -1), after(-1, 1), after(1, 0)]).toEqual([
    [false, 4],
    [true, 3],
    [false, 3],
    [true, 2],
    [true, 0],
  ]);
});
