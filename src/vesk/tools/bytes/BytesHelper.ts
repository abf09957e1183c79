import type { ByteArray } from './ByteArray.ts';

const swap16 = (value: number) => ((value & 0xff) << 8) | ((value >> 8) & 0xff);
const swap32 = (value: number) => (swap16(value) << 16) | swap16(value >> 16);

/** Whole numbers as the game server has them: little-endian. Each works at the array's position. */
export const BytesHelper = {
  readInt: (bytes: ByteArray) => swap32(bytes.readInt()),
  readUInt: (bytes: ByteArray) => swap32(bytes.readInt()) >>> 0,
  readShort: (bytes: ByteArray) => (swap16(bytes.readShort()) << 16) >> 16,
  writeInt: (value: number, bytes: ByteArray) => bytes.writeInt(swap32(value)),
  writeUInt: (value: number, bytes: ByteArray) => bytes.writeInt(swap32(value)),
  writeShort: (value: number, bytes: ByteArray) => bytes.writeShort(swap16(value)),
};
