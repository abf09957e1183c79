/*
 * Pins down the courses of fights with at most `roundMon` ticks, including ties and troops that
 * start at 0.
 */
import { expect, test } from 'vitest';
import { fightOf, roundMon } from './guysRules.ts';

// biome-ignore format: a fight a line
test.each([
  ['a monster that falls on the third tick', [100, 10], [55, 3], [[94, 35], [88, 15], [82, -5]]],
  ['a last tick with fewer exchanges', [100, 10], [70, 1], [[98, 50], [96, 30], [94, 10], [93, 0]]],
  ['both in the same exchange', [6, 5], [10, 3], [[3, 5], [0, 0]]],
  ['a troop that a gate has emptied', [0, 5], [40, 2], [[-2, 35]]],
  ['nobody who can hurt', [9, 0], [9, 0], [[0, 9]]],
])('%s', (_, [hp = 0, atk = 0], [foeHp = 0, foeAtk = 0], course) => {
  // In the second case 7 exchanges over 5 ticks make 2 a tick, so the fourth has only one left.
  expect(fightOf({ hp, atk }, { hp: foeHp, atk: foeAtk }, roundMon)).toEqual(course);
});
