const utf8 = new TextDecoder();

/** Reads the values of the table pack, whose numbers are all big-endian. */
export class PackReader {
  pos = 0;
  readonly length: number;
  private readonly view: DataView;
  private readonly pooled = new Map<number, string>();

  constructor(private readonly bytes: Uint8Array) {
    this.length = bytes.length;
    this.view = new DataView(bytes.buffer, bytes.byteOffset, bytes.length);
  }

  skip(count: number): void {
    this.pos += count;
    if (count < 0 || this.pos > this.length) throw new RangeError('长度不对');
  }

  int8(): number {
    return this.view.getInt8(this.pos++);
  }

  int16(): number {
    this.pos += 2;
    return this.view.getInt16(this.pos - 2);
  }

  int32(): number {
    this.pos += 4;
    return this.view.getInt32(this.pos - 4);
  }

  /** A text with its length in front, as names and captions have it. */
  utf(): string {
    this.pos += 2;
    return this.chars(this.view.getUint16(this.pos - 2));
  }

  /** A text that may be longer than 64 KB. */
  longText(): string {
    return this.chars(this.int32());
  }

  private chars(length: number): string {
    const { bytes } = this;
    const start = this.pos;
    const end = start + length;
    if (end > this.length) throw new RangeError('文字不完整');
    this.pos = end;
    // most texts are short lists of numbers: they are read before the decoder is awake
    let text = '';
    for (let i = start; i < end && length < 32; i++) {
      const code = bytes[i]!;
      if (code > 127) break;
      text += String.fromCharCode(code);
    }
    return text.length === length ? text : utf8.decode(bytes.subarray(start, end));
  }

  /** A value of a column, by the last letter of its caption. */
  value(type: string): number | string {
    return type === 'd' ? this.number() : type === 's' ? this.text() : this.float();
  }

  /** A number takes as many bytes as it needs; the first one tells how many. */
  number(): number {
    const tag = this.view.getUint8(this.pos);
    const start = this.pos + 1;
    const width = tag % 10;
    const sign = tag > 10 ? -1 : 1;
    this.pos = start + width;
    if (tag < 20) {
      if (width === 1) return sign * this.view.getUint8(start);
      if (width === 2) return sign * this.view.getUint16(start);
      if (width === 4) return sign * this.view.getUint32(start);
      if (width === 8) return this.view.getFloat64(start);
    }
    throw new Error(`没有以${tag}开头的数字`);
  }

  private float(): number {
    this.pos += 4;
    return this.view.getFloat32(this.pos - 4);
  }

  /** Texts that many rows share lie in a pool of their own. */
  private text(): string {
    if (!this.int8()) return this.utf();
    const place = this.int32();
    let text = this.pooled.get(place);
    if (text === undefined) {
      const back = this.pos;
      this.pos = place;
      text = this.utf();
      this.pos = back;
      this.pooled.set(place, text);
    }
    return text;
  }
}
