import { Logger } from '#vesk/tools/log/Logger';
import type { TplType } from './TplType.ts';

type Caption = `${string}|${'d' | 'f' | 's'}`;

/** A record while it is being built. */
export type Draft = Record<string, unknown>;

/** Makes a record out of a row's values. */
export type RecordMaker = (values: readonly (number | string)[]) => Draft;

/** Turns the value of a column into that of its field. It may set other fields of the record as well: those it `adds`. */
export interface Cus<V = never, T = unknown, Adds extends object = object> {
  (value: V, record: Draft): T;
  adds?: Adds;
}

type Column = Caption | readonly [Caption, Cus];
export type Columns = Record<string, Column>;

type FieldOf<C> = C extends readonly [Caption, (...args: never[]) => infer T]
  ? T
  : C extends `${string}|s`
    ? string
    : number;
type AddsOf<C> = C extends readonly [Caption, Cus<never, unknown, infer Adds>] ? Adds : object;
type All<U> = (U extends object ? (each: U) => void : never) extends (all: infer I) => void ? I : never;
export type Fields<C> = { readonly [K in keyof C]: FieldOf<C[K]> } & All<AddsOf<C[keyof C]>>;

interface Settings<C, More> {
  /** The field that tells the records of one key apart: a key then gives a dictionary by it. */
  viceKey?: keyof C & string;
  /** A key gives a list, also when it has only one record. */
  force2Arr?: boolean;
  /** What is worked out once all columns are read; its fields join the record. */
  postCus?(record: Fields<C>): More;
}

/** What the rows of a table look like to the game. `TplRow<typeof ExpTpl>` is the type of such a row. */
export type TplRow<T> = T extends TplBase<infer C, infer More> ? Fields<C> & Readonly<More> : never;

// biome-ignore lint/suspicious/noExplicitAny: stands for every template, whatever its columns are
type AnyTpl = TplBase<any, any>;

/**
 * A template: which fields a table's columns become.
 *
 *     export const ExpTpl = new TplBase({ level: '等级|d', funs: ['功能预告|s', VCus.split2Int('|')] });
 *     export type ExpTpl = TplRow<typeof ExpTpl>;
 */
export class TplBase<const C extends Columns, More extends object = object> {
  private static readonly templates = new Map<string, AnyTpl>();
  private static readonly plain = new TplBase({});

  readonly viceKey?: string;
  readonly force2Arr: boolean;
  private readonly fields = new Map<string, readonly [field: string, cus?: Cus]>();
  private readonly postCus: Settings<C, More>['postCus'];

  constructor(columns: C, { viceKey, force2Arr = false, postCus }: Settings<C, More> = {}) {
    for (const [field, column] of Object.entries<Column>(columns)) {
      if (typeof column === 'string') this.fields.set(column, [field]);
      else this.fields.set(column[0], [field, column[1]]);
    }
    this.viceKey = viceKey;
    this.force2Arr = force2Arr;
    this.postCus = postCus;
  }

  static registerTpl(name: TplType, template: AnyTpl): void {
    const bound = TplBase.templates.get(name);
    if (bound && bound !== template) throw new Error(`模板表注册重复， 名称：${name}`);
    TplBase.templates.set(name, template);
  }

  /** The template of a table; one without its own keeps its captions as field names. */
  static getTpl(name: string): AnyTpl {
    return TplBase.templates.get(name) ?? TplBase.plain;
  }

  /** The columns that it reads. */
  get captions(): string[] {
    return [...this.fields.keys()];
  }

  /** Where a field comes from, and how its value is converted. */
  columnOf(field: string): { caption: string; cus?: Cus<unknown> } | undefined {
    const [caption, column] = [...this.fields].find(([, [name]]) => name === field) ?? [];
    return caption ? { caption, cus: column![1] as Cus<unknown> | undefined } : undefined;
  }

  /** What makes records out of a table's rows. Says which columns the template expects in vain. */
  maker(name: string, captions: readonly string[]): RecordMaker {
    for (const [caption, [field]] of this.fields) {
      if (!captions.includes(caption)) Logger.getMe().error(`数据表${name}没有列“${caption}”，${field}为空`);
    }
    const fields = captions.map((caption) => this.fields.get(caption) ?? [caption]);
    return (values) => {
      const record: Draft = {};
      fields.forEach(([field, cus], i) => {
        record[field!] = cus ? (cus as Cus<unknown>)(values[i], record) : values[i];
      });
      return this.postCus ? Object.assign(record, this.postCus(record as Fields<C>)) : record;
    };
  }
}
