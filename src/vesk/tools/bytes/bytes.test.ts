/*
 * Checks the byte tools against hand-written hex: what a read gives, what a write leaves, and
 * where the position stands afterwards. Arrays are built from hex and turned back into it, so an
 * expectation can be compared byte by byte. The last two tests change state that outlives them:
 * the loaded GBK table, the shared Logger's writer and `isDebug`. A test that needs these
 * untouched has to run earlier.
 */
import { zlibSync } from 'fflate';
import { expect, test } from 'vitest';
import { Logger } from '../log/Logger.ts';
import { ByteArray } from './ByteArray.ts';
import { BytesHelper } from './BytesHelper.ts';
import { BytesUtil } from './BytesUtil.ts';
import { gbk } from './gbk.ts';

const of = (hex: string) => new ByteArray(Uint8Array.from(Buffer.from(hex, 'hex')));
const hexOf = ({ bytes }: ByteArray) => Buffer.from(bytes).toString('hex');

type Case = [hex: string, value: unknown, read: (from: ByteArray) => unknown, write?: (to: ByteArray) => void];

// Signed and unsigned rows share their hex, as only the reading differs: fed4 is 65,236, or 65,236
// - 65,536 = -300. The little-endian rows hold the same numbers with their bytes turned round, so
// fffeee90 becomes 90eefeff.
test.each<Case>([
  ['fe', -2, (from) => from.readByte(), (to) => to.writeByte(0x1fe)],
  ['fe', 254, (from) => from.readUnsignedByte()],
  ['01', true, (from) => from.readBoolean(), (to) => to.writeBoolean(true)],
  ['fed4', -300, (from) => from.readShort(), (to) => to.writeShort(-300)],
  ['fed4', 65_236, (from) => from.readUnsignedShort()],
  ['fffeee90', -70_000, (from) => from.readInt(), (to) => to.writeInt(-70_000)],
  ['fffeee90', 4_294_897_296, (from) => from.readUnsignedInt()],
  ['c0200000', -2.5, (from) => from.readFloat()],
  ['3fb999999999999a', 0.1, (from) => from.readDouble()],
  ['0003616263', 'abc', (from) => from.readUTF()],
  ['61e781af', 'a灯', (from) => from.readMultiByte(4, 'utf-8'), (to) => to.writeUTFBytes('a灯')],
  ['d4fe', -300, BytesHelper.readShort, (to) => BytesHelper.writeShort(-300, to)],
  ['90eefeff', -70_000, BytesHelper.readInt, (to) => BytesUtil.write('length', to, 'int', 4, -70_000)],
  ['90eefeff', 4_294_897_296, BytesHelper.readUInt, (to) => BytesHelper.writeUInt(4_294_897_296, to)],
])('%s is %s, and with a byte less nothing is read', (hex, value, read, write) => {
  // The extra 77 shows a read that takes too much: exactly this one byte must be left over.
  const whole = of(`${hex}77`);
  expect([read(whole), whole.bytesAvailable]).toEqual([value, 1]);
  // the byte is still there, only no longer part of the content
  const short = of(hex);
  short.length--;
  expect(() => read(short)).toThrow(RangeError);
  // A failed read must not move the position, or the next field would start in the middle of this
  // one.
  expect(short.position).toBe(0);
  if (!write) return;
  const written = new ByteArray();
  write(written);
  expect(hexOf(written)).toBe(hex);
});

test('writes overwrite and extend, and what was cleared never shows again', () => {
  const bytes = of('01020304');
  bytes.position = 3;
  const source = of('0a0b');
  source.position = 1;
  // The source is written whole although its own position is 1. Written from position 3, 0a
  // replaces 04 and 0b makes the array one byte longer.
  bytes.writeBytes(source);
  expect([hexOf(bytes), bytes.position]).toEqual(['0102030a0b', 5]);
  bytes.writeArrayBuffer(new ArrayBuffer(1000));
  expect(hexOf(bytes)).toBe(`0102030a0b${'00'.repeat(1000)}`);
  bytes.clear();
  // One byte, 0b, goes to offset 2 of the emptied array. The gap before it must be filled with
  // zeros, not with the 01 02 that stood there before clearing.
  source.readBytes(bytes, 2, 1);
  expect([hexOf(bytes), bytes.position, source.position]).toEqual(['00000b', 0, 2]);
});

test('a packed array is inflated in place, unless it has changed on the way', () => {
  // Level 0 stores the content without compressing it, so byte 500 is one of the sevens. Changing
  // it leaves the stream well-formed, and only the checksum can tell.
  const packed = zlibSync(new Uint8Array(1000).fill(7), { level: 0 });
  const bytes = new ByteArray(packed.slice());
  bytes.position = 3;
  bytes.uncompress();
  expect([bytes.length, bytes.position, bytes.bytes[999]]).toEqual([1000, 0, 7]);
  packed[500] = 8;
  expect(() => new ByteArray(packed).uncompress()).toThrow('校验和不符');
});

test('GBK is written and read once its table has come', async () => {
  const bytes = new ByteArray();
  // This has to come before `prepare`, since a loaded table stays for as long as the module does.
  expect(() => bytes.writeMultiByte('灯', 'gbk')).toThrow('gbk.prepare');
  await gbk.prepare();
  bytes.writeMultiByte('a中文', 'gbk');
  expect(hexOf(bytes)).toBe('61d6d0cec4');
  bytes.position = 1;
  expect([bytes.readMultiByte(2, 'gbk'), bytes.bytesAvailable]).toEqual(['中', 2]);
});

test('a field that is cut short gives nothing, and only debug mode says so', () => {
  const log: string[] = [];
  Logger.getMe().write = (_, text) => log.push(text);
  const bytes = of('010203');
  expect(BytesUtil.read('length', bytes, 'int', 4)).toBeUndefined();
  BytesUtil.isDebug = true;
  expect(BytesUtil.read('payload', bytes, 'bytes', -1)).toBeUndefined();
  expect(log).toEqual(['wrong command length!!!!!!!!!!!!!!!!']);
  // Both failed reads left the position at 0, so this takes 01 02 and stops at 2. The plain array
  // then writes nothing, and the field replaces 03 and extends the content to 01020102.
  const field = BytesUtil.read('payload', bytes, 'bytes', 2)!;
  BytesUtil.write('payload', bytes, 'bytes', 2, [9, 9]);
  BytesUtil.write('payload', bytes, 'bytes', 2, field);
  expect(hexOf(bytes)).toBe('01020102');
});
