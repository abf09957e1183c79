import { Logger } from '#vesk/tools/log/Logger';
import type { TplType } from '../generated/TplType.ts';
import { type Draft, type RecordMaker, recordMaker, type Values } from './columns.ts';
import type { PackedTable } from './PackedTable.ts';

type Key = number | string;
/** What fields have to hold; a number and its text are the same. */
type Filter<T> = { readonly [Field in keyof T & string]?: Key };

/** Where the rows of a table come from. */
export type TableSource = Pick<PackedTable, 'name' | 'captions' | 'count' | 'find' | 'keys' | 'eachIn'>;

/** A table of the pack, with what has been asked of it so far. */
interface Opened {
  packed: TableSource;
  make?: RecordMaker;
  viceKeyOf?: (values: Values) => Key;
  /** By key as it was asked for, and by its text: a record, a list of them, or a dictionary by the second key. */
  found: Map<Key, unknown>;
  lists: Map<string, unknown[]>;
  /** By the fields that were asked for: which keys have which value there, as an object, which orders them as `keys()` does. */
  keysBy: Map<string, Map<string, Record<string, true>>>;
}

/**
 * Answers for a data table. `T` is what a key of it gives: a record, the list of its records, or a dictionary by the second
 * key. The tables that the game reads are declared by `TplBase`, which knows their types.
 */
export class TplTable<T> {
  private static readonly declared = new Map<string, TplTable<unknown>>();
  private static opened = new Map<string, Opened>();
  /** Where its own rows were last looked for, and what was found there: rules ask for rows by the million. */
  private last?: { among: typeof TplTable.opened; table?: Opened };

  protected constructor(readonly name: TplType) {}

  /** A table by its name alone, for whoever asks several in one way: it can't tell what its rows are. */
  static getTbl(name: TplType): TplTable<Readonly<Draft>> {
    return (TplTable.declared.get(name) as TplTable<Readonly<Draft>> | undefined) ?? new TplTable(name);
  }

  static registerTpl(table: TplTable<unknown>): void {
    if (TplTable.declared.has(table.name)) throw new Error(`模板表注册重复， 名称：${table.name}`);
    TplTable.declared.set(table.name, table);
  }

  /** Replaces all tables by those of a pack. */
  static open(pack: TableSource[]): void {
    TplTable.opened = new Map(
      pack.map((packed) => [packed.name, { packed, found: new Map(), lists: new Map(), keysBy: new Map() }]),
    );
  }

  private get table(): Opened | undefined {
    const among = TplTable.opened;
    if (this.last?.among !== among) this.last = { among, table: among.get(this.name) };
    return this.last!.table;
  }

  get rcdNum(): number {
    return this.table?.packed.count ?? 0;
  }

  /** What each key gives, in the table's order. */
  get all(): readonly T[] {
    return this.where({});
  }

  /** What a key gives. One that isn't there is an error, and gives null. */
  get(key: Key): T | null {
    const { table } = this;
    const log = Logger.getMe();
    if (!table) {
      log.fatal(`error, ${this.name} template is not exist`);
      return null;
    }
    const found = this.find(table, key);
    if (found !== null) return found;
    log.fatal(`${this.name} template unit is not exist! id:${key}`);
    log.info(`${this.name} unit is not exist, id:${key}`);
    return null;
  }

  /** What a key gives, for whoever expects that there may be nothing: it makes no complaint. */
  peek(key: Key): T | undefined {
    const { table } = this;
    return (table && this.find(table, key)) ?? undefined;
  }

  /** For keys that needn't be there: asking for one that isn't is an error. */
  has(key: Key): boolean {
    return this.peek(key) !== undefined;
  }

  /** Whatever has all fields of the filter. Only what has the first of them becomes records: let it be the rarest. */
  where(filter: Filter<T>): readonly T[] {
    const { table } = this;
    if (table) return this.list(table, filter);
    Logger.getMe().fatal(`${this.name}  template is not exist!`);
    return [];
  }

  /** What tells the records of one key apart: such a key gives a dictionary. */
  protected viceKeyOf(_captions: readonly string[]): ((values: Values) => Key) | undefined {
    return undefined;
  }

  /** Whether a key gives a list, also when it has only one record. */
  protected get force2Arr(): boolean {
    return false;
  }

  /** What makes records out of the rows. A table that nobody declared keeps its captions as field names. */
  protected maker(captions: readonly string[]): RecordMaker {
    return recordMaker(this.name, captions, {});
  }

  /** Where a row holds the value of a field, if that is taken as it is. */
  protected placeOf(field: string, captions: readonly string[]): number {
    return captions.indexOf(field);
  }

  private find(table: Opened, key: Key): T | null {
    const known = table.found.get(key);
    if (known) return known as T;
    const found = this.read(table, String(key));
    if (found) table.found.set(key, found);
    return found;
  }

  private read(table: Opened, key: string): T | null {
    const known = table.found.get(key);
    if (known) return known as T;
    const rows = table.packed.find(key);
    if (!rows.length) return null;
    if (!table.make) {
      const { captions } = table.packed;
      table.make = this.maker(captions);
      table.viceKeyOf = this.viceKeyOf(captions);
    }
    const { make, viceKeyOf } = table;
    let result: Draft | Draft[];
    if (viceKeyOf) result = dictionaryOf(rows, viceKeyOf, make);
    else if (rows.length === 1 && !this.force2Arr) result = make(rows[0]!);
    else result = rows.map(make);
    table.found.set(key, result);
    return result as T;
  }

  /** An answer is kept for whoever asks the same again; an empty one isn't. */
  private list(table: Opened, filter: Readonly<Record<string, Key | undefined>>): T[] {
    let question = '';
    for (const field in filter) question += `${field}_${filter[field]}|`;
    const known = table.lists.get(question);
    if (known) return known as T[];
    const wanted = Object.entries(filter);
    const list = this.keysFor(table, wanted)
      .map((key) => this.find(table, key)!)
      .filter((row) => wanted.every(([field, value]) => String((row as Draft)[field]) === String(value)));
    if (list.length) table.lists.set(question, list);
    return list;
  }

  /** Of a thousand rows a question is often about ten: the others needn't become records. */
  private keysFor({ packed, keysBy }: Opened, wanted: readonly [field: string, value: Key | undefined][]): string[] {
    for (const [field, value] of wanted) {
      const place = value === undefined ? -1 : this.placeOf(field, packed.captions);
      if (place < 0) continue;
      let keys = keysBy.get(field);
      if (!keys) {
        const found = new Map<string, Record<string, true>>();
        packed.eachIn(place, (held, key) => {
          const text = String(held);
          if (!found.has(text)) found.set(text, {});
          found.get(text)![key] = true;
        });
        keysBy.set(field, found);
        keys = found;
      }
      return Object.keys(keys.get(String(value)) ?? {});
    }
    return packed.keys();
  }
}

/** Records by their second key, each made when somebody asks for it: of a hundred levels a player sees two. */
function dictionaryOf(rows: readonly Values[], keyOf: (values: Values) => Key, make: RecordMaker): Draft {
  const dictionary: Draft = {};
  for (const row of rows) {
    const key = keyOf(row);
    const settle = (value: Draft) => {
      Object.defineProperty(dictionary, key, { value, configurable: true, enumerable: true });
      return value;
    };
    Object.defineProperty(dictionary, key, { get: () => settle(make(row)), configurable: true, enumerable: true });
  }
  return dictionary;
}
