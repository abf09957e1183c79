/*
 * Pins down the star rewards and the choice of the banned job.
 */
import { expect, test } from 'vitest';
import { bannedJob, starReward } from './abysmRules.ts';

const lot = (dwBaseId: number, dwCount: number) => ({ dwBaseId, dwCount });
const BOSS = { rwdArr2: [lot(1, 30), lot(2, 5)], rwdArr3: [lot(2, 10)] };

// From 0 to 3 stars, lot 2 gives 5 + 3 × 10 = 35; from 4 to 6 just 2 × 10.
test.each([
  [0, 0, []],
  [3, 0, [lot(1, 30), lot(2, 35)]],
  [3, 4, []],
  [6, 4, [lot(2, 20)]],
])('%i stars after a best of %i', (stars, best, reward) => {
  expect(starReward(BOSS, stars, best)).toEqual(reward);
});

// With 0 and 3 both unnamed, 3 is banned: `FORMATSORT` decides, not the number.
test.each([
  [[0, 1, 2, 4], 3],
  [[3, 1, 2, 4], 0],
  [[1, 2], 3],
  [[0, 1, 2, 3, 4], undefined],
])('a stage for the jobs %j bans %s', (job, banned) => {
  expect(bannedJob({ job })).toBe(banned);
});
