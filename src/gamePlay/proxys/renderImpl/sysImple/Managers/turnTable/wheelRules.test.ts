/*
 * Pins the arithmetic of the pointer's last two phases and the choice of its slot, with plain
 * values and no view.
 */
import { expect, test } from 'vitest';
import { spinPhases, stopSlot } from './wheelRules.ts';

test.each([
  [0, 2, [270, 405], 450],
  [90, 0, [180, 135], 360],
  [0, 0, [180, 270], 360],
  [0, 4, [0, 0], 180],
  [45, 4, [360, 472.5], 540],
  [270, 1, [585, 472.5], 765],
])('from %i° to slot %i the pointer only goes forward', (from, slot, [to, ms], end) => {
  // From 0° to slot 2: 90 - 180 lies behind 0, so the end becomes 450, and the 270 degrees before
  // the last half turn take 405 ms.
  expect(spinPhases(from, slot).slice(1)).toEqual([
    { from, to, ms },
    { from: to, to: end, ms: 540 },
  ]);
});

test('the pointer stops on the first or the second prize, told apart by their counts, and on no other', () => {
  const slots = [undefined, ...[5, 8].map((intemcount) => ({ itemid: 7, intemcount, limit: 0 }))];
  const won = (...counts: number[]) => counts.map((itemcount) => ({ itemid: 7, itemcount }));
  expect([won(8), won(1, 5), won(1, 1, 5)].map((prizes) => stopSlot(slots, prizes))).toEqual([2, 1, -1]);
});
