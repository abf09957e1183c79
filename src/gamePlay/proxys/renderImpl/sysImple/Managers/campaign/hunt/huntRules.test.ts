/*
 * Checks the timing of strikes and the choice of places with invented skills that build on one
 * another.
 */
import { expect, test } from 'vitest';
import { attackPlaces, planStrike } from './huntRules.ts';

const plain = { flyEff: '0', flyEffDelay: 0, flyT: 0, explodeEff: '0', explodeDelay: 0, dmgDelay: [0] };
const melee = { ...plain, isRange: 0, retDelay: 200, infectionHit: 0, finishOffT: 100 };
const arrow = { ...melee, isRange: 1, flyEff: '7', flyEffDelay: 100, flyT: 300, retDelay: 250, finishOffT: 0 };

// The blow hits at 300 + 600 + 200 = 1100 and ends at 1100 + 500 + 100. The early one has fallen
// by 1000, but the hero is back at 1200, so it ends at 1300. The chain doubles its 800 ms after
// the cast: 500 + 1600.
test.each([
  ['a blow', melee, 600, { cast: 300, back: 900, hit: 1100, end: 1700 }],
  ['an early blow, which waits for the way back', { ...melee, retDelay: -400 }, 600, { hit: 500, end: 1300 }],
  ['an arrow', arrow, 400, { cast: 0, fly: 500, explode: undefined, hit: 750, end: 1300 }],
  ['a chain', { ...arrow, infectionHit: 1 }, 400, { end: 2100 }],
  ['a bomb', { ...arrow, explodeEff: '8', explodeDelay: 50, dmgDelay: [0, 200] }, 400, { explode: 550, end: 1250 }],
])('the moments of %s', (_, look, casting, plan) => {
  expect(planStrike(look, casting, 500)).toMatchObject(plan);
});

test('monsters keep to the lanes of the heroes', () => {
  // 0 and 3 share a lane, 7 is in the next; 2, 5 and 8 stay empty.
  expect(attackPlaces([0, 3, 7])).toEqual([0, 1, 3, 4, 6, 7]);
});
