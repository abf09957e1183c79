import type { PackReader } from './PackReader.ts';

/** Where the records of a key begin, in the order of the pack. */
type Index = (key: string) => readonly number[];

const NONE: readonly number[] = [];

/** A table as it lies in the pack. It knows where its records are; what they hold is read when somebody asks. */
export class PackedTable {
  readonly captions: readonly string[];
  readonly count: number;
  private readonly types: string[];
  private readonly start: number;
  private _index?: Index;

  /** Takes the table at the reader's place, whose name was just read, and leaves the reader behind it. */
  constructor(
    readonly name: string,
    private readonly reader: PackReader,
  ) {
    const count = reader.readInt();
    const columns = reader.readByte();
    this.captions = Array.from({ length: Math.max(0, columns) }, () => reader.readUTF());
    this.types = this.captions.map((caption) => caption.at(-1)!);
    this.count = count;
    this.start = reader.position;
    if (!this.captions.length) return;
    const odd = this.captions.find((caption) => !/\|[dfs]$/.test(caption));
    if (odd !== undefined) throw new Error(`列“${odd}”没有类型`);
    for (let i = 0; i < count; i++) {
      const length = reader.position + 2 <= reader.length ? reader.readShort() : -1;
      reader.position += length;
      if (length < 0 || reader.position > reader.length) throw new Error(`第${i + 1}行不完整，应有${count}行`);
    }
  }

  /** The values of the records of a key, in the order of the captions. */
  find(key: string): (number | string)[][] {
    if (!this.captions.length) return [];
    this._index ??= this.types[0] === 's' ? this.indexTexts() : this.indexNumbers();
    return this._index(key).map((place) => this.read(place));
  }

  /** Every key once: whole numbers first, in their order, then the others as they come in the pack. */
  keys(): string[] {
    const keys: Record<string, true> = Object.create(null);
    this.eachKey((key) => {
      keys[key] = true;
    });
    return Object.keys(keys);
  }

  /** What each record holds in one column, with its key. Nothing else is read. */
  eachIn(column: number, visit: (value: number | string, key: number | string) => void): void {
    const { reader, types } = this;
    const between = types.slice(1, column);
    this.eachKey((key) => {
      for (const type of between) reader.pass(type);
      visit(column ? reader.value(types[column]!) : key, key);
    });
  }

  private read(place: number): (number | string)[] {
    const { reader } = this;
    reader.position = place;
    const end = reader.readShort() + reader.position;
    const values = this.types.map((type) => reader.value(type));
    if (reader.position !== end) throw new Error(`数据表${this.name}中编号为${values[0]}的行已损坏`);
    return values;
  }

  private eachKey(visit: (key: number | string, place: number, i: number) => void): void {
    const { reader, count } = this;
    const type = this.types[0]!;
    let place = this.start;
    for (let i = 0; i < count; i++) {
      reader.position = place;
      const end = reader.readShort() + reader.position;
      visit(reader.value(type), place, i);
      place = end;
    }
  }

  private indexTexts(): Index {
    const places = new Map<string, number[]>();
    this.eachKey((key, place) => {
      const others = places.get(key as string);
      if (others) others.push(place);
      else places.set(key as string, [place]);
    });
    return (key) => places.get(key) ?? NONE;
  }

  /** Tables are packed in the order of their numbers: two flat lists find a row without an entry for each. */
  private indexNumbers(): Index {
    let keys = new Float64Array(this.count);
    let places = new Uint32Array(this.count);
    let sorted = true;
    this.eachKey((key, place, i) => {
      keys[i] = key as number;
      places[i] = place;
      if (i && keys[i - 1]! > keys[i]!) sorted = false;
    });
    if (!sorted) {
      const order = Array.from(keys.keys()).sort((a, b) => keys[a]! - keys[b]! || a - b);
      keys = Float64Array.from(order, (i) => keys[i]!);
      places = Uint32Array.from(order, (i) => places[i]!);
    }
    return (text) => {
      const key = Number(text);
      if (String(key) !== text) return NONE;
      let from = 0;
      for (let to = keys.length; from < to; ) {
        const middle = (from + to) >>> 1;
        if (keys[middle]! < key) from = middle + 1;
        else to = middle;
      }
      const found: number[] = [];
      for (; keys[from] === key; from++) found.push(places[from]!);
      return found;
    };
  }
}
