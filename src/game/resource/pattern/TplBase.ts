import type { TplType } from '../generated/TplType.ts';
import {
  type Columns,
  type Cus,
  captionOf,
  converterOf,
  type Fields,
  type RecordMaker,
  recordMaker,
  type Values,
} from './columns.ts';
import { TplTable } from './TplTable.ts';

interface Settings<C, More, Vice, Many> {
  /** The field that tells the records of one key apart: a key then gives a dictionary by it. */
  viceKey?: Vice;
  /** A key gives a list, also when it has only one record. */
  force2Arr?: Many;
  /** What is worked out once all columns are read; its fields join the record. */
  postCus?(record: Fields<C>): More;
}

/** What a key of a table gives: its record, the list of its records, or a dictionary of them by their second key. */
type Given<Row, Vice, Many> = [Vice] extends [never]
  ? Many extends true
    ? readonly Row[]
    : Row
  : Readonly<Record<Vice extends keyof Row ? Extract<Row[Vice], number | string> : never, Row>>;

/** The type of a table's rows: `TplRow<typeof ExpTpl>`. */
export type TplRow<T extends { readonly row: unknown }> = T['row'];

/**
 * A data table, and which fields its columns become. It is declared once; whoever needs a row asks it, and gets the type.
 *
 *     export const ExpTpl = new TplBase('mydb_exp_tbl', { level: '等级|d', funs: ['功能预告|s', VCus.split2Int('|')] });
 *     export type ExpTpl = TplRow<typeof ExpTpl>;
 *
 *     ExpTpl.get(level)?.funs
 */
export class TplBase<
  const C extends Columns,
  More extends object = object,
  const Vice extends keyof C & string = never,
  const Many extends boolean = false,
> extends TplTable<Given<Fields<C> & Readonly<More>, Vice, Many>> {
  /** Only a type: that of a row. */
  declare readonly row: Fields<C> & Readonly<More>;

  constructor(
    name: TplType,
    readonly columns: C,
    private readonly settings: Settings<C, More, Vice, Many> = {},
  ) {
    super(name);
    TplTable.registerTpl(this);
  }

  /** Where a field comes from, and how its value is converted. */
  columnOf(field: string): { caption: string; cus?: Cus<unknown> } | undefined {
    const column = this.columns[field];
    return column && { caption: captionOf(column), cus: converterOf(column) };
  }

  get viceKey(): string | undefined {
    return this.settings.viceKey;
  }

  protected override viceKeyOf(captions: readonly string[]): ((values: Values) => number | string) | undefined {
    const column = this.viceKey && this.columnOf(this.viceKey);
    if (!column) return undefined;
    const { caption, cus } = column;
    const place = captions.indexOf(caption);
    return (values) => (cus ? (cus(values[place], {}) as number | string) : values[place]!);
  }

  protected override placeOf(field: string, captions: readonly string[]): number {
    const column = this.columnOf(field);
    return column && !column.cus ? captions.indexOf(column.caption) : -1;
  }

  override get force2Arr(): boolean {
    return this.settings.force2Arr ?? false;
  }

  override maker(captions: readonly string[]): RecordMaker {
    const make = recordMaker(this.name, captions, this.columns);
    const { postCus } = this.settings;
    if (!postCus) return make;
    return (values) => {
      const record = make(values);
      return Object.assign(record, postCus(record as Fields<C>));
    };
  }
}
