/*
 * Checks the way between wire bytes and message objects against the library's plain reading of the
 * same schema. Each wire is made by that plain type or written out by hand, then decoded, and for
 * ids and texts encoded again to the same bytes. The last tables hold the refusals: bodies that
 * don't fit their type, and schema files that can't be read.
 */
import protobuf from 'protobufjs';
import { expect, test } from 'vitest';
import { idOf, lowBits } from './Id.ts';
import { decode, encode, misfit, Schemas } from './Schemas.ts';

const SCHEMA = `
  syntax = "proto3";
  package netData;
  message stHero { bytes name = 1; int64 id = 2; repeated uint64 gems = 3; stHero heir = 4; int32 star = 5; bool up = 6; }`;

const hero = new Schemas({ SCHEMA }).find('netData.stHero')!;
const bare = protobuf.parse(SCHEMA, { keepCase: true }).root.lookupType('netData.stHero');

// 2 ** 28 is the first value beyond the reader's low 28 bits, and 2 ** 32 the first that needs the
// upper half. Past the safe integers an id stays a string of digits, since a number would round
// it.
test.each([
  ['1', 1],
  ['-1', -1],
  ['268435456', 2 ** 28],
  ['4294967296', 2 ** 32],
  ['9007199254740991', Number.MAX_SAFE_INTEGER],
  ['9007199254740992', '9007199254740992'],
  ['-9007199254740993', '-9007199254740993'],
  ['9223372036854775807', '9223372036854775807'],
  ['-9223372036854775808', '-9223372036854775808'],
])('the id %s has one form, whatever field it comes in', (digits, id) => {
  const long = digits as unknown as number; // the library takes digits as well
  const wire = bare.encode({ id: long, gems: [long] }).finish();
  expect(decode(hero, wire)).toMatchObject({ id, gems: [id] });
  for (const given of [id, digits]) expect(encode(hero, { id: given, gems: [given] })).toEqual(wire);
});

test('an id gives its halves', () => {
  const id = idOf(5, (3 << 13) | 12);
  expect(id).toBe(5 * 2 ** 32 + 24588);
  expect(lowBits(id)).toBe(24588);
  expect(lowBits('9223372036854775807')).toBe(0xffffffff);
});

// Forty signs of three bytes make 120, over the 48 that are read by hand, and "é😀" leaves that
// path at its first byte; both go to the library's reader.
test.each(['', 'anna', '云游者', '一，二！', 'é😀', '长'.repeat(40), '\ufeff'])(
  'the text "%s" travels as bytes',
  (name) => {
    const wire = bare.encode({ name: new TextEncoder().encode(name) }).finish();
    expect(decode(hero, wire)).toMatchObject({ name });
    if (name) expect(encode(hero, { name })).toEqual(wire);
  },
);

// Five of six bytes leave the second sign one short. The field's length still holds, so star is
// read from the right place.
test('a text that was cut within a sign costs no more than that sign', () => {
  const wire = bare.encode({ name: new TextEncoder().encode('云游').subarray(0, 5), star: 3 }).finish();
  expect(decode(hero, wire)).toMatchObject({ name: '云\ufffd', star: 3 });
});

// The bytes are pairs of a tag and a zero: 10 is field 1 as text, and 16, 40 and 48 are the
// numbers 2, 5 and 6.
test.each([
  ['leaves them out', []],
  ['writes them out', [10, 0, 16, 0, 40, 0, 48, 0]],
])('a message has its empty fields, and so has a copy of it, from a peer that %s', (_, wire) => {
  const whole = { name: '', id: 0, gems: [], heir: null, star: 0, up: false };
  const message = decode(hero, Uint8Array.from(wire));
  // A spread copies own fields only, so defaults that sat on the prototype would be missing here.
  expect({ ...message }).toEqual(whole);
  expect(JSON.parse(JSON.stringify(message))).toEqual(whole);
});

// The upper ends are exclusive: 2 ** 31 fails where -(2 ** 31) passes. A uint64 takes -1 because
// ids are read as signed and must go back as they came.
test.each([
  [{ star: 'three' }, 'star: int32 expected'],
  [{ star: 1.5 }, 'star: int32 expected'],
  [{ id: 'anna' }, 'id: int64 expected'],
  [{ star: 2 ** 31 }, 'star: 2147483648 is too wide for int32'],
  [{ id: '9223372036854775808' }, 'id: 9223372036854775808 is too wide for int64'],
  [{ gems: [1e20] }, 'gems: 100000000000000000000 is too wide for uint64'],
  [{ star: -(2 ** 31), id: '9223372036854775807', gems: [-1] }, undefined],
  [{ gems: 5 }, 'gems: a list expected'],
  [{ heir: { heir: { up: 1 } } }, 'heir.heir.up: bool expected'],
  [{ id: '5', star: undefined, heir: null, unknown: {} }, undefined],
])('%j fits or says why not', (body, problem) => {
  expect(misfit(hero, body)).toBe(problem);
});

test.each([
  ['', 'b.proto 已损坏：第1行没有内容'],
  ['<html>Welcome</html>', 'b.proto 已损坏：第1行无法识别'],
  ['package netData;\nmessage stA { int32 a = 1; }\nmessage stB { int32 b 1; }', 'b.proto 已损坏：第3行无法识别'],
  ['package netData;\nmessage stA { int32 a = 1;', 'b.proto 已损坏：第2行stA不完整'],
  ['package netData;\n// 火\nmessage stA { stGone a = 1; }', 'b.proto 已损坏：第3行没有类型stGone'],
])('a damaged file is named when it is read: %j', (text, problem) => {
  expect(() => new Schemas({ 'a.proto': SCHEMA, 'b.proto': text })).toThrow(problem);
});
