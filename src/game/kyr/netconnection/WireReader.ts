import protobuf from 'protobufjs';
import { idOf } from './Id.ts';

/** Reads messages with ids in our own form, and without losing a whole message to one badly cut text. */
export class WireReader extends protobuf.Reader {
  constructor(bytes: Uint8Array) {
    super(bytes);
    this.discardUnknown = true;
  }

  // biome-ignore lint/suspicious/noExplicitAny: the base class promises its own type of long number here
  override int64(): any {
    const { buf, len } = this;
    // 28 bits, 28 bits and 8 bits: seven from each byte
    let low = 0;
    let middle = 0;
    let top = 0;
    for (let shift = 0; shift < 70; shift += 7) {
      if (this.pos >= len) throw new RangeError('a number runs over the end');
      const byte = buf[this.pos++];
      const bits = byte & 127;
      if (shift < 28) low |= bits << shift;
      else if (shift < 56) middle |= bits << (shift - 28);
      else top |= bits << (shift - 56);
      if (byte < 128) return top || middle ? idOf((top << 24) | (middle >>> 4), (middle << 28) | low) : low;
    }
    throw new Error('a number without an end');
  }

  /** Ids are signed in some messages and unsigned in others; read alike, they stay comparable. */
  // biome-ignore lint/suspicious/noExplicitAny: as above
  override uint64(): any {
    return this.int64();
  }

  override string(): string {
    const start = this.pos;
    const length = this.size();
    if (length <= SHORT && this.pos + length <= this.len) {
      const text = shortText(this.buf, this.pos, this.pos + length);
      if (text !== undefined) {
        this.pos += length;
        return text;
      }
    }
    this.pos = start;
    return super.string();
  }

  override stringVerify(): string {
    return this.string();
  }
}

/** Up to here, names mostly, it takes longer to wake the browser's decoder than to read the text. */
const SHORT = 48;

/** Reads ASCII and Chinese; undefined for anything else, and for what is cut off. */
function shortText(bytes: Uint8Array, from: number, end: number): string | undefined {
  let text = '';
  for (let at = from; at < end; ) {
    const first = bytes[at];
    if (first < 0x80) {
      text += String.fromCharCode(first);
      at++;
      continue;
    }
    const second = bytes[at + 1];
    const third = bytes[at + 2];
    const plain = first > 0xe0 && first !== 0xed && first < 0xf0; // three bytes, and no half of a pair
    if (!plain || at + 3 > end || (second & 0xc0) !== 0x80 || (third & 0xc0) !== 0x80) return undefined;
    text += String.fromCharCode(((first & 0x0f) << 12) | ((second & 0x3f) << 6) | (third & 0x3f));
    at += 3;
  }
  return text;
}
