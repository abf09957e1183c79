/*
 * Checks which suit skills strengthOf gives for worn badges, and at what level. A pair gives one
 * skill and four badges a second; the level is one above the lowest star that counts, so stars 3,
 * 3, 1, 2 give levels 4 and 2.
 */
import { expect, test } from 'vitest';
import { creatNewBadge } from '#features/card/badge/badgeRules';
import { strengthOf } from './card/index.ts';

const [PLAIN, RARE] = [170001, 170005];
const FIRST_SUIT_SKILL = 620001;

/** Each badge as the first of its suit and its stars. */
test.each([
  ['one of a suit', [[RARE, 3]], {}],
  [
    'two, by the lower of their stars',
    [
      [RARE, 1],
      [RARE, 0],
    ],
    { 620003: 1 },
  ],
  [
    'the best two of three',
    [
      [RARE, 1],
      [RARE, 0],
      [RARE, 2],
    ],
    { 620003: 2 },
  ],
  [
    'each step by its own stars',
    [
      [RARE, 3],
      [RARE, 3],
      [RARE, 1],
      [RARE, 2],
    ],
    { 620003: 4, 620004: 2 },
  ],
  [
    'two suits apart',
    [
      [PLAIN, 0],
      [PLAIN, 0],
      [RARE, 2],
      [RARE, 2],
    ],
    { 620001: 1, 620003: 3 },
  ],
])('the skills of suits: %s', (_, worn, wanted) => {
  // Adding the index gives each badge its own id: the last case wears 170001, 170002, 170007 and
  // 170008.
  const badges = worn.map(([first, starVal], i) => ({ ...creatNewBadge(first! + i, i + 1), starVal: starVal! }));
  const { skills } = strengthOf({ cardid: 210210, lev: 200, badges });
  const ofSuits = skills.filter(({ dwBaseId }) => dwBaseId >= FIRST_SUIT_SKILL);
  expect(Object.fromEntries(ofSuits.map(({ dwBaseId, dwLevel }) => [dwBaseId, dwLevel]))).toEqual(wanted);
});
