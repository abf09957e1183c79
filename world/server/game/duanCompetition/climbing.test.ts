/*
 * Plays short runs of fights through `afterFight` and checks where each leaves the player.
 */
import { expect, test } from 'vitest';
import { Special } from '#features/duanCompetition/DuanCompetitionCmd';
import { afterFight, footingAt } from './climbing.ts';

// In the first row 690 + 25 would be 715, but the score stops at 700, where the next division
// begins.
test.each([
  ['a full division opens a series', 690, 'W', 7, 700, Special.SERIES_OPENED],
  ['two wins of three promote', 690, 'WWLW', 8, 725, Special.PROMOTED],
  ['two losses end the series', 690, 'WLWL', 7, 670, Special.SERIES_LOST],
  ['the step to the next lamp takes three wins', 590, 'WWWLL', 6, 600, Special.NONE],
  ['a loss stops at the foot', 605, 'L', 7, 600, Special.NONE],
  ['the foot holds for two losses', 600, 'LL', 7, 600, Special.NONE],
  ['and the third demotes', 600, 'LLL', 6, 585, Special.DEMOTED],
  ['beginners lose nothing', 200, 'LLLL', 3, 200, Special.NONE],
  ['not even by a series', 90, 'WLL', 1, 100, Special.SERIES_LOST],
  ['the highest division has no end', 1590, 'W', 16, 1615, Special.NONE],
])('%s', (_, from, fights, division, divisionScore, special) => {
  // Each step passes on the footing alone, so the `special` compared is that of the last fight.
  const end = [...fights].reduce(([footing], fight) => afterFight(footing, fight === 'W'), [
    footingAt(from),
    0,
  ] as ReturnType<typeof afterFight>);
  // Fields not named here, such as `floorcount`, are not compared.
  expect(end).toMatchObject([{ division, divisionScore }, special]);
});
