import { gbk } from './gbk.ts';
import { unpack } from './unpack.ts';

type Charset = 'gbk' | 'utf-8';

const NOTHING = new Uint8Array(0);
const encoder = new TextEncoder();
const decoder = new TextDecoder();
/** Where fractions are put together: an array that is made for one message needs no view of its own. */
const scratch = new DataView(new ArrayBuffer(8));

/**
 * Bytes that are read and written at a position, and grow as needed. Numbers are big-endian, as in all our files; those
 * of the line are `BytesHelper`'s. A read past the end throws a `RangeError` and moves nothing.
 *
 *     const file = new ByteArray(downloaded);
 *     file.uncompress();
 *     const name = file.readUTF();
 */
export class ByteArray {
  position = 0;
  /** The content, and behind it room to grow. */
  private room: Uint8Array;
  private size: number;

  /** Empty, or over a block, which isn't copied. */
  constructor(block: Uint8Array | ArrayBuffer = NOTHING) {
    this.room = viewOf(block);
    this.size = this.room.length;
  }

  get length(): number {
    return this.size;
  }

  /** Cuts the content, or fills it up with zeros. */
  set length(length: number) {
    if (length > this.room.length) {
      const larger = new Uint8Array(Math.max(length, this.room.length * 2, 64));
      larger.set(this.bytes);
      this.room = larger;
    } else if (length > this.size) this.room.fill(0, this.size, length);
    this.size = length;
    this.position = Math.min(this.position, length);
  }

  get bytesAvailable(): number {
    return this.size - this.position;
  }

  /** The content itself, not a copy: it holds until the next write. */
  get bytes(): Uint8Array {
    return this.room.subarray(0, this.size);
  }

  clear(): void {
    this.length = 0;
  }

  /** Passes over bytes, and gives the place where they begin. */
  skip(count: number): number {
    const at = this.position;
    if (!(count >= 0 && at + count <= this.size)) throw new RangeError(`第${at}字节之后没有${count}个字节`);
    this.position = at + count;
    return at;
  }

  readByte(): number {
    return (this.readUnsignedByte() << 24) >> 24;
  }

  readUnsignedByte(): number {
    return this.room[this.skip(1)]!;
  }

  readBoolean(): boolean {
    return this.readUnsignedByte() !== 0;
  }

  readShort(): number {
    return (this.readUnsignedShort() << 16) >> 16;
  }

  readUnsignedShort(): number {
    const at = this.skip(2);
    return (this.room[at]! << 8) | this.room[at + 1]!;
  }

  readInt(): number {
    const at = this.skip(4);
    const { room } = this;
    return (room[at]! << 24) | (room[at + 1]! << 16) | (room[at + 2]! << 8) | room[at + 3]!;
  }

  readUnsignedInt(): number {
    return this.readInt() >>> 0;
  }

  readFloat(): number {
    return this.scratched(4).getFloat32(0);
  }

  readDouble(): number {
    return this.scratched(8).getFloat64(0);
  }

  /** Copies bytes into another array, which grows as needed and keeps its own position. */
  readBytes(target: ByteArray, offset = 0, count = this.bytesAvailable): void {
    const block = this.block(count);
    if (target.size < offset + count) target.length = offset + count;
    target.room.set(block, offset);
  }

  /** A text with its length in front, in 16 bits. */
  readUTF(): string {
    const at = this.position;
    const count = this.readUnsignedShort();
    this.position = at;
    this.position = this.skip(2 + count) + 2;
    return this.readUTFBytes(count);
  }

  readUTFBytes(count: number): string {
    const start = this.skip(count);
    // most texts are short lists of numbers: they are read before the decoder is awake
    let text = '';
    for (let at = start; count < 32 && at < this.position && this.room[at]! < 128; at++) {
      text += String.fromCharCode(this.room[at]!);
    }
    return text.length === count ? text : decoder.decode(this.room.subarray(start, this.position));
  }

  /** GBK takes its table: see `gbk.prepare`. */
  readMultiByte(count: number, charset: Charset): string {
    return charset === 'gbk' ? gbk.decode(this.block(count)) : this.readUTFBytes(count);
  }

  /** Writes the low 8 bits. */
  writeByte(value: number): void {
    const at = this.take(1);
    this.room[at] = value;
  }

  writeBoolean(value: boolean): void {
    this.writeByte(value ? 1 : 0);
  }

  writeShort(value: number): void {
    this.writeByte(value >> 8);
    this.writeByte(value);
  }

  writeInt(value: number): void {
    this.writeShort(value >> 16);
    this.writeShort(value);
  }

  /** Writes all of another array, wherever its position is. */
  writeBytes(source: ByteArray): void {
    this.writeArrayBuffer(source.bytes);
  }

  writeArrayBuffer(block: Uint8Array | ArrayBuffer): void {
    const at = this.take(block.byteLength);
    this.room.set(viewOf(block), at);
  }

  /** Writes a text without its length. */
  writeUTFBytes(text: string): void {
    this.writeArrayBuffer(encoder.encode(text));
  }

  writeMultiByte(text: string, charset: Charset): void {
    this.writeArrayBuffer(charset === 'gbk' ? gbk.encode(text) : encoder.encode(text));
  }

  /** Inflates the whole content, and goes to its beginning. Content that is damaged throws, and stays. */
  uncompress(): void {
    this.room = unpack(this.bytes);
    this.size = this.room.length;
    this.position = 0;
  }

  private block(count: number): Uint8Array {
    return this.room.subarray(this.skip(count), this.position);
  }

  private scratched(count: number): DataView {
    const at = this.skip(count);
    for (let i = 0; i < count; i++) scratch.setUint8(i, this.room[at + i]!);
    return scratch;
  }

  /** Makes room for a write, and gives the place where it begins. */
  private take(count: number): number {
    const at = this.position;
    if (at + count > this.size) this.length = at + count;
    this.position = at + count;
    return at;
  }
}

const viewOf = (block: Uint8Array | ArrayBuffer) => (ArrayBuffer.isView(block) ? block : new Uint8Array(block));
