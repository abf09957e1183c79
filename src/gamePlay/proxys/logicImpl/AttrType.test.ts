/*
 * Checks the arithmetic of Formula by itself, then what AttrType makes of lists of attributes with
 * the formulas of the real table.
 */
import { beforeAll, expect, test } from 'vitest';
import { openTables } from '../../../../tests/pages.ts';
import { AttrType } from './AttrType.ts';
import { Formula } from './Formula.ts';

beforeAll(() => openTables('mydb_shuxingmeiju_tbl'));

/**
 * Each slot holds its own number, so [5] reads as 5.
 */
const values = Float64Array.from({ length: 20 }, (_, type) => type);

// Equal operators work from the left: 8/-(1+1)/2 is -2, and taking away -1 leaves -1. A type
// beyond the values counts as 0.
test.each([
  ['[5]*(1+[9]/10000)+[13]', 5 * (1 + 9 / 10000) + 13],
  ['9000*[2]/([2]+7)', 2000],
  ['20-6-3 - 4/2/2', 10],
  ['((1.5))*2', 3],
  ['-[2]*3+1', -5],
  ['8/-(1+1)/2 - -1', -1],
  ['[99]+1', 1],
])('%s', (text, result) => {
  expect(new Formula(text).of(values)).toBe(result);
});

test.each(['', '1+', '-', '(1', '1)', '[2', '2 3', 'alert(1)', '[1]*[x]', '1,5'])('"%s" is no formula', (text) => {
  expect(() => new Formula(text)).toThrow('no formula');
});

test('attributes give others, and those give power', () => {
  expect(AttrType.getValue(17, { 21: 20_000 })).toBe(4500);
  expect(AttrType.toCP(1, { 1: 1000 })).toBe(150);
  expect(AttrType.toCP(27, { 2: 1000, 27: 5000 })).toBe(700);
  const hero = [
    { type: 5, value: 1000 },
    { type: 9, value: 5000 },
    { type: 6, value: 100 },
    { type: 13, value: 20 },
  ];
  const whole = AttrType.arr2MetaArr(hero);
  // Type 1 comes to 1000 * (1 + 5000 / 10000) + 20 = 1520.
  expect(whole.slice(4)).toEqual([
    { type: 1, value: 1520 },
    { type: 2, value: 100 },
  ]);
  // The 7 given for type 1 is replaced by the worked-out value, not added to it.
  expect(AttrType.obj2MetaObj(AttrType.toDic([...hero, { type: 1, value: 7 }]))).toEqual(AttrType.toDic(whole));
  expect(AttrType.getCPByArr(whole, true)).toBe(438);
  // Type 999 lies outside the typed arrays, where writes have no effect, so it gives no power.
  expect([
    AttrType.getCPByArr(whole),
    AttrType.getCPByArr([]),
    AttrType.getCPByArr([{ type: 999, value: 5 }], true),
  ]).toEqual([0, 0, 0]);
});

test('lists are put together without touching those that they come from', () => {
  // Frozen, so that any write to the source throws.
  const own = Object.freeze([Object.freeze({ type: 3, value: 5 }), Object.freeze({ type: 1, value: 2 })]);
  const sum = [
    { type: 1, value: 3 },
    { type: 3, value: 5 },
    { type: 7, value: 4 },
  ];
  expect(AttrType.combineAttrs(own, [sum[2]!, { type: 1, value: 1 }])).toEqual(sum);
  // The list keeps its order and new types follow, whereas combineAttrs sorts by type.
  expect(AttrType.accumAttrs(own, '1_1|7_4', '|', '_')).toEqual([own[0], sum[0], sum[2]]);
  expect(AttrType.makeUpgradeAttrArr(own, { 1: 9, 4: 2 })).toEqual([
    own[0],
    { type: 1, value: 2, nextValue: 9 },
    { type: 4, value: 0, nextValue: 2 },
  ]);
});

test('pairs can be read as prices', () => {
  expect(AttrType.splitAsPair('310001_2.5', '|', '_', false, null, false, true)).toEqual([
    { dwBaseId: 310001, dwCount: 2.5 },
  ]);
});

test.each([
  [9, 1234, '12.3%'],
  [9, 10_000, '100.0%'],
  [1, 2.5, '3'],
  [1, 2.4, '2'],
])('attribute %i of %d reads %s', (type, value, text) => {
  expect(AttrType.toStr(type, value)).toBe(text);
});
