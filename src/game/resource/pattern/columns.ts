import { Logger } from '#vesk/tools/log/Logger';

type Caption = `${string}|${'d' | 'f' | 's'}`;

/** A record while it is being built. */
export type Draft = Record<string, unknown>;

/** What a row holds, in the order of its table's captions. */
export type Values = readonly (number | string)[];

/** Makes a record out of a row's values. */
export type RecordMaker = (values: Values) => Draft;

/** Turns the value of a column into that of its field. It may set other fields of the record as well: those it `adds`. */
export interface Cus<V = never, T = unknown, Adds extends object = object> {
  (value: V, record: Draft): T;
  adds?: Adds;
}

type Column = Caption | readonly [Caption, Cus];

/** Which columns a record is made of: each field with its caption, and with what converts its value. */
export type Columns = Record<string, Column>;

type FieldOf<C> = C extends readonly [Caption, (...args: never[]) => infer T]
  ? T
  : C extends `${string}|s`
    ? string
    : number;
type AddsOf<C> = C extends readonly [Caption, Cus<never, unknown, infer Adds>] ? Adds : object;
type All<U> = (U extends object ? (each: U) => void : never) extends (all: infer I) => void ? I : never;
export type Fields<C> = { readonly [K in keyof C]: FieldOf<C[K]> } & All<AddsOf<C[keyof C]>>;

export const captionOf = (column: Column): string => (typeof column === 'string' ? column : column[0]);
export const converterOf = (column: Column) =>
  typeof column === 'string' ? undefined : (column[1] as Cus<unknown> | undefined);

/**
 * What makes records out of the rows of a table with these captions. A column that has no field keeps its caption as its
 * name; one that is expected in vain is told.
 */
export function recordMaker(table: string, captions: readonly string[], columns: Columns): RecordMaker {
  const fields = new Map<string, readonly [field: string, cus?: Cus<unknown>]>();
  for (const [field, column] of Object.entries(columns)) fields.set(captionOf(column), [field, converterOf(column)]);
  for (const [caption, [field]] of fields) {
    if (!captions.includes(caption)) Logger.getMe().error(`数据表${table}没有列“${caption}”，${field}为空`);
  }
  const inOrder = captions.map((caption) => fields.get(caption) ?? ([caption] as const));
  return (values) => {
    const record: Draft = {};
    inOrder.forEach(([field, cus], i) => {
      record[field] = cus ? cus(values[i], record) : values[i];
    });
    // whoever reads its fields finds them sooner in a copy than in what has grown one by one
    return { ...record };
  };
}
