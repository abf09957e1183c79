import { Logger } from '#vesk/tools/log/Logger';
import type { PackedTable } from './PackedTable.ts';
import { type Draft, type RecordMaker, TplBase } from './TplBase.ts';
import type { TplType } from './TplType.ts';

type Key = number | string;
/** What fields have to hold; a number and its text are the same. */
type Filter = Readonly<Record<string, Key>>;

/** Where the rows of a table come from. */
export type TableSource = Pick<PackedTable, 'name' | 'captions' | 'count' | 'find' | 'keys'>;

/** A table of the pack, with what has been asked of it so far. */
interface Opened {
  packed: TableSource;
  make?: RecordMaker;
  /** By key as it was asked for, and by its text: a record, a list of them, or a dictionary by the second key. */
  found: Map<Key, unknown>;
  lists: Map<string, unknown[]>;
}

/**
 * Asks a data table. `T` is what a key of it gives: a record, the list of its records, or a dictionary by the second key.
 *
 *     TplTable.getTbl<ExpTpl>('mydb_exp_tbl').getTplInfo(level)?.lvlUpExp
 */
export class TplTable<T> {
  private static opened = new Map<string, Opened>();

  private constructor(readonly name: TplType) {}

  static getTbl<T>(name: TplType): TplTable<T> {
    return new TplTable(name);
  }

  /** Replaces all tables by those of a pack. */
  static open(pack: TableSource[]): void {
    TplTable.opened = new Map(pack.map((packed) => [packed.name, { packed, found: new Map(), lists: new Map() }]));
  }

  get rcdNum(): number {
    return TplTable.opened.get(this.name)?.packed.count ?? 0;
  }

  /** What each key gives, in the table's order. */
  get all(): readonly T[] {
    return this.getTplInfo(0, null, true).list ?? [];
  }

  /** What a key gives, for whoever expects that there may be nothing: it makes no complaint. */
  peek(key: Key): T | undefined {
    const table = TplTable.opened.get(this.name);
    return (table && this.find(table, key)) ?? undefined;
  }

  /** For keys that needn't be there: asking for one that isn't is an error. */
  has(key: Key): boolean {
    const table = TplTable.opened.get(this.name);
    return table !== undefined && this.find(table, key) !== null;
  }

  /** What a key gives, or null. */
  getTplInfo(key: Key): T | null;
  /** Whatever has all fields of the filter; without one, what each key gives. */
  getTplInfo(ignored: unknown, filter: Filter | null, all: true): { list: readonly T[] | null };
  getTplInfo(key: unknown, filter?: Filter | null, all = false): unknown {
    const table = TplTable.opened.get(this.name);
    const log = Logger.getMe();
    if (all) {
      if (!table) log.fatal(`${this.name}  template is not exist!`);
      return { list: table ? this.list(table, filter ?? {}) : null };
    }
    if (!table) {
      log.fatal(`error, ${this.name} template is not exist`);
      return null;
    }
    const found = this.find(table, key as Key);
    if (found !== null) return found;
    log.fatal(`${this.name} template unit is not exist! id:${key}`);
    log.info(`${this.name} unit is not exist, id:${key}`);
    return null;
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
    const template = TplBase.getTpl(this.name);
    table.make ??= template.maker(this.name, table.packed.captions);
    const records = rows.map(table.make);
    let result: Draft | Draft[] = records;
    if (template.viceKey) {
      result = Object.fromEntries(records.map((record) => [record[template.viceKey!], record]));
    } else if (records.length === 1 && !template.force2Arr) {
      result = records[0]!;
    }
    table.found.set(key, result);
    return result as T;
  }

  /** An answer is kept for whoever asks the same again; an empty one isn't. */
  private list(table: Opened, filter: Filter): T[] {
    const wanted = Object.entries(filter);
    const question = wanted.map(([field, value]) => `${field}_${value}|`).join('') || 'all';
    const known = table.lists.get(question);
    if (known) return known as T[];
    const list = table.packed
      .keys()
      .map((key) => this.find(table, key)!)
      .filter((row) => wanted.every(([field, value]) => String((row as Draft)[field]) === String(value)));
    if (list.length) table.lists.set(question, list);
    return list;
  }
}
