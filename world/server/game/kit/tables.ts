import { resolve } from 'node:path';
import type { TplType } from '#game/resource/generated/TplType';
import { type Columns, captionOf, type Fields, type RecordMaker, recordMaker } from '#game/resource/pattern/columns';
import { GamePlayTpl } from '#game/resource/pattern/GamePlayTpl';
import { ItemTpl } from '#game/resource/pattern/ItemTpl';
import type { TplBase } from '#game/resource/pattern/TplBase';
import { TplParser } from '#game/resource/pattern/TplParser';
import { type TableSource, TplTable } from '#game/resource/pattern/TplTable';
import '#gamePlay/proxys/logicImpl/QueryTools';
import { readTable, tableNames } from '../../../../tools/pack/tables/source.ts';

const ROOT = resolve(import.meta.dirname, '../../../..');

type Key = number | string;
type Cells = (number | string)[];

/** A table as its authors keep it, with the values that the pack would hold. It is read when somebody first asks. */
class Source implements TableSource {
  private read?: { captions: string[]; rows: Map<string, Cells[]> };

  constructor(readonly name: TplType) {}

  private get content() {
    if (this.read) return this.read;
    const table = readTable(ROOT, this.name);
    const captions = table.captions.map((caption) => (caption.includes('|') ? caption : `${caption}|s`));
    const rows = table.rows.map(({ cells }) => cells.map((cell, i) => cellOf(cell, captions[i]!)));
    if (!captions[0]!.endsWith('|s')) rows.sort((a, b) => Number(a[0]) - Number(b[0]));
    this.read = { captions, rows: new Map() };
    for (const row of rows) this.read.rows.set(String(row[0]), [...this.find(String(row[0])), row]);
    return this.read;
  }

  get captions(): string[] {
    return this.content.captions;
  }

  get count(): number {
    return this.keys().flatMap((key) => this.find(key)).length;
  }

  keys(): string[] {
    return [...this.content.rows.keys()];
  }

  eachIn(column: number, visit: (value: Key, key: Key) => void): void {
    for (const [key, rows] of this.content.rows) for (const row of rows) visit(row[column]!, key);
  }

  find(key: string): Cells[] {
    return this.content.rows.get(key) ?? [];
  }
}

const cellOf = (cell: string, caption: string) =>
  caption.endsWith('|d') ? Number(cell) : caption.endsWith('|f') ? Math.fround(Number(cell)) : cell;

const sources = new Map(tableNames(ROOT).map((name) => [name, new Source(name as TplType)]));

// the client's rules look their rows up themselves, and find them here as they do there
TplParser.getIns();
TplTable.open([...sources.values()]);

interface Table<Row> {
  /** The row of a key that a client names; of several, the first. */
  get(key: Key): Row | undefined;
  /** The row of a key that the world itself names: it is an error if there is none. */
  row(key: Key): Row;
  /** All rows of a key, where keys repeat. */
  rows(key: Key): readonly Row[];
  /** In the order of their keys. */
  readonly all: readonly Row[];
}

/** What the client's declaration of a table tells: its name, its columns and the type of its rows. */
type Declared<Row> = Pick<TplBase<Columns>, 'name' | 'columns' | 'maker'> & { readonly row: Row };

/**
 * A data table as the client declares it. `own` names further columns, which only the world reads, such as notes.
 *
 *     const skills = table(SkillTpl, { rule: '#规则|s' });
 */
export function table<Row, const Own extends Columns = Record<never, never>>(
  template: Declared<Row>,
  own?: Own,
): Table<Row & Fields<Own>> {
  const { name } = template;
  const source = sources.get(name)!;
  /** By key as it was asked for, and by its text. */
  const found = new Map<Key, (Row & Fields<Own>)[]>();
  let makers: RecordMaker[] | undefined;
  let all: (Row & Fields<Own>)[] | undefined;

  function make(cells: Cells): Row & Fields<Own> {
    if (!makers) {
      const { captions } = source;
      const wanted = [...Object.values(own ?? {}), ...Object.values(template.columns)].map(captionOf);
      const lacking = wanted.find((caption) => !captions.includes(caption));
      if (lacking) throw new Error(`${name} has no column "${lacking}"`);
      makers = [...(own ? [recordMaker(name, captions, own)] : []), template.maker(captions)];
    }
    return Object.freeze(Object.assign({}, ...makers.map((maker) => maker(cells))));
  }

  function rows(key: Key): (Row & Fields<Own>)[] {
    const known = found.get(key);
    if (known) return known;
    const text = String(key);
    const list = found.get(text) ?? source.find(text).map(make);
    if (list.length) for (const one of [key, text]) found.set(one, list);
    return list;
  }

  return {
    rows,
    get: (key) => rows(key)[0],
    row(key) {
      const row = rows(key)[0];
      if (!row) throw new Error(`${name} has no row ${key}`);
      return row;
    },
    get all() {
      all ??= source.keys().flatMap(rows);
      return all;
    },
  };
}

export const items = table(ItemTpl);

const parameters = table(GamePlayTpl);

/** The number of a global parameter, and its text. */
export const parameter = (id: number): number => parameters.row(id).value;
export const parameterText = (id: number): string => parameters.row(id).desc;
