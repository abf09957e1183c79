/*
 * Checks the rules of gear on bare records, without a server: what a piece and a suit give, when a
 * master counts, and what the crystal lends. Pieces are built by run, put on a hero by wearing,
 * and handed to the rules. Attributes are compared as text in the form type_value, joined by bars.
 */
import { expect, test } from 'vitest';
import { newRecord, toHero } from '#features/card/strength/Hero';
import { EquipType } from '#features/equip/EquipType';
import { attrsOfPiece, type Gear, scoreOf, suitAttrs } from '#features/equip/gearRules';
import { masterValue } from '#features/equip/masterRules';
import { lentBy, Shared } from '#features/equip/resonance';
import { recordOf } from './pieces.ts';

const text = (attrs: readonly { type: number; value: number }[]) =>
  attrs.map(({ type, value }) => `${type}_${value}`).join('|');
/**
 * The ids are consecutive: run(110030, 3) gives 110030, 110031 and 110032, all with the same extra
 * fields.
 */
const run = (first: number, length: number, more = {}): Gear[] =>
  Array.from({ length }, (_, i) => ({ dwBaseID: first + i, ...more }));
/**
 * Positions are counted from 1. The extra fields come last, so they can replace any of the
 * defaults.
 */
const wearing = (pieces: Gear[], more = {}) => ({
  ...newRecord(210105),
  equips: pieces.map((gear, i) => recordOf(i + 1, gear)),
  ...more,
});

// The score is the same for the first three rows, so forging changes the attributes but not the
// score.
test.each<[string, Gear, string, number]>([
  ['a plain piece', { dwBaseID: 110030 }, '14_108', 1080],
  ['one that is forged, by its ratio', { dwBaseID: 110030, swlev: 10, swhislev: 1 }, '14_300|23_48', 1080],
  ['one above the top level', { dwBaseID: 110030, swlev: 999, swhislev: 1 }, '14_204|23_48', 1080],
  [
    'an upgraded glory piece, whose fixed shares stay',
    { dwBaseID: 120014, gloryupgradelv: 100, glorystrengthenlv: 5, gloryglyphlv: 7 },
    '10_100|14_1094.4',
    6650,
  ],
  ['one without rows for its levels', { dwBaseID: 120014, gloryupgradelv: 7, glorystrengthenlv: 999 }, '14_700', 6000],
])('attributes and score of %s', (_, gear, attrs, score) => {
  expect([text(attrsOfPiece(gear)), scoreOf(gear)]).toEqual([attrs, score]);
});

// Three pieces of one run and one from another must not be added up to four.
test('suits count apart', () => {
  expect(text(suitAttrs([...run(110010, 3), { dwBaseID: 110023 }]))).toBe('9_200');
});

const { NORMAL_ORDER, GLORY_EQUIP_STR_LEVEL, GEM_LEVEL } = EquipType;
const glory = run(120014, 6, { glorystrengthenlv: 8 });
/**
 * Twelve places, of which the first three are empty.
 */
const nineGems = [0, 0, 0, ...Array<number>(9).fill(140103)];

// The number before the expected value is the player's level: the same six glory pieces give 8 at
// level 100 and nothing at 84.
test.each([
  ['the lowest order', NORMAL_ORDER, wearing([...run(110030, 3), { dwBaseID: 110023 }]), 100, 2],
  ['a piece too few', NORMAL_ORDER, wearing([...run(110030, 3), ...glory]), 100, 0],
  ['six glory pieces', GLORY_EQUIP_STR_LEVEL, wearing(glory), 100, 8],
  ['glory that is still closed', GLORY_EQUIP_STR_LEVEL, wearing(glory), 84, 0],
  ['nine gems', GEM_LEVEL, wearing([], { gemstones: nineGems }), 100, 0],
  [
    'nine gems and an awakened one',
    GEM_LEVEL,
    wearing([], { gemstones: nineGems, awakenstone: [{ stoneid: 140102 }] }),
    100,
    2,
  ],
])('a master with %s', (_, type, hero, playerlv, value) => {
  expect(masterValue(type, toHero(hero), { playerlv })).toBe(value);
});

test('the crystal lends the weakest piece of a slot, and none unless all six have one', () => {
  // The last two are equal and the weakest, so both are expected back, as heroes 4 and 5.
  const blades: Gear[] = [
    ...Array<Gear>(2).fill({ dwBaseID: 120024 }),
    { dwBaseID: 120014, gloryupgradelv: 90 },
    { dwBaseID: 120014, glorystrengthenlv: 9 },
    ...Array<Gear>(2).fill({ dwBaseID: 120014, glorystrengthenlv: 2 }),
  ];
  // Hero 0 gets no helm, as i is 0 there. That leaves five helms among six heroes, so nothing is
  // lent for that slot.
  const heroes = blades.map((blade, i) => wearing(i ? [blade, { dwBaseID: 110012 }] : [blade], { cardonlyid: i }));
  expect(lentBy(heroes, Shared.EQUIP, EquipType.GLORY_WEP).map(({ card }) => card.cardonlyid)).toEqual([4, 5]);
  expect(lentBy(heroes, Shared.EQUIP, EquipType.HELM)).toEqual([]);
});
