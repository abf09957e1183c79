/*
 * Checks which heroes the automatic line-up picks and which cells they are given, with line-ups
 * written as short strings.
 */
import { expect, test } from 'vitest';
import { pickTeam, seat } from './formatRules.ts';

/**
 * A letter's place here becomes the Job number, so G gives 3.
 */
const JOBS = 'ASCGP';
/** "G2:50" is a guard of the kind 2 with the power 50. */
const heroes = (text: string) =>
  text
    .split(' ')
    .map((name) => ({ name, Job: JOBS.indexOf(name[0]!), Sign: Number(name[1]), Cp: Number(name.slice(3)) }));

// In the third row A1, S2 and C3 fill the team, P4 is passed over, and G6 then takes the place of
// C3. The search ends before G5, as a guard is in.
test.each([
  ['the strongest, from the front job to the back', 'A1:1 P2:9 G3:5 S4:7', 'G3:5 S4:7 P2:9'],
  ['one of a kind', 'A1:8 A1:9 G2:1 C3:2', 'G2:1 A1:9 C3:2'],
  ['the best guard in place of the weakest', 'A1:9 S2:8 C3:7 P4:6 G5:1 G6:2', 'G6:2 A1:9 S2:8'],
  ['no guard where there is none', 'A1:9 S2:8 C3:7 P4:6', 'A1:9 S2:8 C3:7'],
  ['nobody who may not join', 'A1:9 S2:8 C3:7 G9:99', 'A1:9 S2:8 C3:7'],
])('the automatic line-up takes %s', (_, all, picked) => {
  const picks = pickTeam(heroes(all), 3, ({ Sign }) => Sign !== 9);
  expect(picks.map(({ name }) => name).join(' ')).toBe(picked);
});

test('a team of two gives nobody up for a guard', () => {
  expect(pickTeam(heroes('A1:9 S2:8 G3:2'), 2).map(({ name }) => name)).toEqual(['A1:9', 'S2:8']);
});

test.each([
  ['G1 A2 A3', [0, 1, 2, 4, 6], [2, 4, 6]],
  ['G1 G2 A3', [0, 4, 5], [0, 4, 5]],
  ['A1 A2 P3', [0, 1, 3], [0, 1, 3]],
  ['G1 A2 P3', [0, 1, 3], [1, 0, 3]],
  ['G1 A2 A3', [5, 1], [1, 5]],
])('%s stand among the cells %j on %j', (all, cells, taken) => {
  // With 0.99 a guard takes the last front cell still free: of 0, 1 and 2 that is 2.
  expect(seat(heroes(all), cells, () => 0.99).map(({ cell }) => cell)).toEqual(taken);
});
