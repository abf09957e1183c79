import { ByteArray } from '#vesk/tools/bytes/ByteArray';

/** The unpacked table pack, which knows how the values of its rows are written. */
export class PackReader extends ByteArray {
  private readonly pooled = new Map<number, string>();

  /** A value of a column, by the last letter of its caption. */
  value(type: string): number | string {
    return type === 'd' ? this.number() : type === 's' ? this.text() : this.readFloat();
  }

  /** Goes past a value of a column without reading it. */
  pass(type: string): void {
    if (type === 'd') this.skip(this.readUnsignedByte() % 10);
    else if (type === 's') this.skip(this.readBoolean() ? 4 : this.readUnsignedShort());
    else this.skip(4);
  }

  /** A number takes as many bytes as it needs; the first one tells how many. */
  private number(): number {
    const tag = this.readUnsignedByte();
    const width = tag % 10;
    const sign = tag > 10 ? -1 : 1;
    if (tag < 20) {
      if (width === 1) return sign * this.readUnsignedByte();
      if (width === 2) return sign * this.readUnsignedShort();
      if (width === 4) return sign * this.readUnsignedInt();
      if (width === 8) return this.readDouble();
    }
    throw new Error(`没有以${tag}开头的数字`);
  }

  /** Texts that many rows share lie in a pool of their own. */
  private text(): string {
    if (!this.readBoolean()) return this.readUTF();
    const place = this.readUnsignedInt();
    let text = this.pooled.get(place);
    if (text === undefined) {
      const back = this.position;
      this.position = place;
      text = this.readUTF();
      this.position = back;
      this.pooled.set(place, text);
    }
    return text;
  }
}
