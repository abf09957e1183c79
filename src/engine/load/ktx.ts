import type { TEXTURE_FORMATS } from 'pixi.js';

const START = [0xab, 0x4b, 0x54, 0x58, 0x20, 0x31, 0x31, 0xbb, 0x0d, 0x0a, 0x1a, 0x0a];
const HEAD = 64;
const LITTLE_ENDIAN = 0x04030201;

/** The formats that pictures come in: blocks of 4, 6 or 8 pixels a side, by the number that the file has for them. */
const FORMATS: Record<number, TEXTURE_FORMATS> = {
  37808: 'astc-4x4-unorm',
  37812: 'astc-6x6-unorm',
  37815: 'astc-8x8-unorm',
};

interface CompressedPicture {
  format: TEXTURE_FORMATS;
  width: number;
  height: number;
  /** The picture, and its smaller copies if it has any. */
  resource: Uint8Array[];
}

export const isKtx = (bytes: Uint8Array) => START.every((byte, i) => bytes[i] === byte);

/** Reads a picture that stays compressed in the memory of the graphics card. */
export function readKtx(bytes: Uint8Array): CompressedPicture {
  const view = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength);
  const isLittle = view.getUint32(12, true) === LITTLE_ENDIAN;
  const int = (at: number) => view.getUint32(at, isLittle);
  const format = FORMATS[int(28)];
  if (!format) throw new Error(`pictures of the format ${int(28)} can't be shown`);
  const resource: Uint8Array[] = [];
  let at = HEAD + int(60);
  for (let level = 0; level < Math.max(1, int(56)); level++) {
    const length = int(at);
    if (at + 4 + length > bytes.length) throw new Error('the picture is not whole');
    resource.push(bytes.subarray(at + 4, at + 4 + length));
    at += 4 + Math.ceil(length / 4) * 4;
  }
  return { format, width: int(36), height: int(40), resource };
}
