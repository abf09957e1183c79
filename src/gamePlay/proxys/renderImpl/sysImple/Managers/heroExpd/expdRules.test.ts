import { expect, test } from 'vitest';
import { mayMove } from './expdRules.ts';

/** "x" is a stage, "." one that was passed by. The player stands on the first level. */
const floorOf = (...rows: string[]) => rows.map((row) => [...row].map((sign) => ({ nType: sign === 'x' ? 1 : -1 })));

test.each([
  ['x', 'xx', [0, 1]],
  ['.x.', 'xxx', [1]],
  ['.x.', 'xx', [0, 1]],
  ['..x', 'xx', [1]],
  ['x.', 'xxx', [0, 1]],
  ['.x', 'x.x', [2]],
])('from %s the stages of %s that are in reach are %j', (from, to, reached) => {
  const floor = floorOf(from, to, 'xxx');
  const inReach = (lev: number) => [0, 1, 2, 3].filter((pos) => mayMove(floor, 1, { lev, pos }));
  expect([inReach(1), inReach(2), inReach(3)]).toEqual([[], reached, []]);
});
