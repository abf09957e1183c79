import { SHARED_TEXTS } from '../../../src/game/resource/pattern/TplParser.ts';
import type { SourceTable } from './source.ts';

/** Bytes that grow while they are written, all numbers big-endian. */
class PackWriter {
  length = 0;
  private bytes = Buffer.alloc(1 << 20);

  /** Makes room and gives the place where it begins. `bytes` may be others afterwards. */
  private take(size: number): number {
    const at = this.length;
    this.length += size;
    if (this.length > this.bytes.length) {
      this.bytes = Buffer.concat([this.bytes], Math.max(this.length, this.bytes.length * 2));
    }
    return at;
  }

  int8(value: number, at = this.take(1)): void {
    this.bytes.writeInt8(value, at);
  }

  int16(value: number, at = this.take(2)): void {
    this.bytes.writeInt16BE(value, at);
  }

  int32(value: number, at = this.take(4)): void {
    this.bytes.writeInt32BE(value, at);
  }

  utf(text: string): void {
    const length = Buffer.byteLength(text);
    const at = this.take(2 + length);
    this.bytes.writeUInt16BE(length, at);
    this.bytes.write(text, at + 2);
  }

  float(value: number, at = this.take(4)): void {
    this.bytes.writeFloatBE(value, at);
  }

  /** As few bytes as the number needs, behind one that tells how many and whether it is negative. */
  number(value: number): void {
    const size = Math.abs(value);
    const width = !Number.isInteger(value) || size > 0xffffffff ? 8 : size > 0xffff ? 4 : size > 0xff ? 2 : 1;
    this.int8(width + (value < 0 ? 10 : 0));
    const at = this.take(width);
    if (width === 8) this.bytes.writeDoubleBE(value, at);
    else this.bytes.writeUIntBE(size, at, width);
  }

  done(): Uint8Array {
    return new Uint8Array(this.bytes.buffer, this.bytes.byteOffset, this.length);
  }
}

/** Texts that pay for a place in the pool: they come more than once, or are too long for a row. */
function pooledTexts(tables: SourceTable[]): Set<string> {
  const seen = new Set<string>();
  const pooled = new Set<string>();
  for (const { captions, rows } of tables) {
    captions.forEach((caption, i) => {
      if (!caption.endsWith('|s')) return;
      for (const { cells } of rows) {
        const text = cells[i]!;
        if (text.length < 4) continue;
        if (seen.has(text) || text.length > 200) pooled.add(text);
        else seen.add(text);
      }
    });
  }
  return pooled;
}

/** The table pack, unpacked. Rows whose key is a number are put in the order of their keys. */
export function writePack(tables: SourceTable[]): Uint8Array {
  const out = new PackWriter();
  const places = new Map<string, number>();
  out.utf(SHARED_TEXTS);
  const start = out.length;
  out.int32(0);
  for (const text of pooledTexts(tables)) {
    places.set(text, out.length);
    out.utf(text);
  }
  out.int32(out.length - start - 4, start);

  for (const { name, captions, rows } of tables) {
    const columns = captions.flatMap((caption, i) => (caption.startsWith('#') ? [] : [{ caption, i }]));
    out.utf(name);
    out.int32(rows.length);
    out.int8(columns.length);
    for (const { caption } of columns) out.utf(caption);
    const key = columns[0]!;
    const sorted = key.caption.endsWith('|s')
      ? rows
      : rows.toSorted((a, b) => Number(a.cells[key.i]) - Number(b.cells[key.i]));
    for (const { cells } of sorted) {
      const begin = out.length;
      out.int16(0);
      for (const { caption, i } of columns) {
        const cell = cells[i]!;
        const place = places.get(cell);
        if (caption.endsWith('|d')) out.number(Number(cell));
        else if (caption.endsWith('|f')) out.float(Number(cell));
        else if (place === undefined) {
          out.int8(0);
          out.utf(cell);
        } else {
          out.int8(1);
          out.int32(place);
        }
      }
      out.int16(out.length - begin - 2, begin);
    }
  }
  return out.done();
}
