/*
 * Checks isSlotOpen at the edges of its conditions, with one hero against slots that he just meets
 * or just misses.
 */
import { expect, test } from 'vitest';
import { isSlotOpen, SlotSystem } from './heroSlots.ts';
import type { FateGridTpl } from './tpl/FateGridTpl.ts';

const HERO = { lev: 100, star: 9, spiritlv: 4 };

// A fate's day counts from the day itself, a gem's only once it has passed: 3 >= 3 opens, 2 > 2
// doesn't.
test.each([
  ['a fate on its very day and at its very star', { type: SlotSystem.FATE, star: 9, day: 3 }, 3, true],
  ['a fate the day before', { type: SlotSystem.FATE, day: 3 }, 2, false],
  ['a gem on the day that has to pass', { type: SlotSystem.GEM, srcOpenDay: 2 }, 2, false],
  ['a gem on the next', { type: SlotSystem.GEM, srcOpenDay: 2 }, 3, true],
  ['a talent that wants more spirit', { type: SlotSystem.TALENT, pos: 5 }, 1, false],
  ['a badge, whose kind is no level of spirit', { type: SlotSystem.BADGE, pos: 5, lev: 100 }, 1, true],
  ['a rune a level too early', { type: SlotSystem.RUNE, lev: 101 }, 1, false],
  ['the treasure a star too early', { type: SlotSystem.TREASURE, star: 10 }, 1, false],
])('the slot for %s', (_, needs, day, open) => {
  // Needs that a case doesn't name are 0, so only the named ones can close the slot.
  const row = { lev: 0, star: 0, pos: 0, day: 0, srcOpenDay: 0, ...needs } as FateGridTpl;
  expect(isSlotOpen(row, HERO, day)).toBe(open);
});
