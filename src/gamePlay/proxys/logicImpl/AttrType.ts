import { AttrTpl } from '#game/resource/pattern/AttrTpl';
import { type AttrEntry, type AttrTotals, splitAsArr, splitAsObj, splitAsPair } from '#game/resource/pattern/attrLists';
import { attrAmount, attrName } from '#game/resource/pattern/attrTexts';
import { Logger } from '#vesk/tools/log/Logger';
import { Formula } from './Formula.ts';
import type { Item } from './Item.ts';

/** Attributes by their type. */
export type AttrDic = Record<number, AttrEntry>;

type Pair<AsItem> = (AsItem extends true ? { dwBaseId: number; dwCount: number } : AttrEntry) & { layout?: boolean };

/** Which attributes formulas work out, and which come from lists alone. */
const AttrLev = { META: 0, DIST: 1 } as const;

/** Whom an attribute, or the bonus of a feature, belongs to. */
export const AttrDisType = { ALL_CARD: 0, CARD_BASE: 1, CARD_INS: 2, CAMP: 3, JOB: 4 } as const;

/** An attribute with its formulas read. */
interface Attribute {
  type: number;
  level: number;
  value: Formula;
  power: Formula;
}

/** All attributes, the lowest type first, and room for a value of each. */
interface Attributes {
  all: readonly Attribute[];
  byType: readonly (Attribute | undefined)[];
  meta: readonly Attribute[];
  dist: readonly Attribute[];
  values: Float64Array;
  given: Uint8Array;
}

/** What attributes are, how lists of them are put together, and how much power they give. */
export class AttrType {
  static readonly MAX_HP = 1;
  static readonly ATK = 2;
  static readonly DEF = 3;

  private static _attributes?: Attributes;

  // ---- the table ----

  static getTpl(type: number): AttrTpl | null {
    return AttrTpl.get(type);
  }

  static toName = attrName;
  static toStr = attrAmount;

  static getSimbolRes(type: number): string {
    return `${AttrType.getTpl(type)?.icon ?? 0}.png`;
  }

  static showAttr(type: number): boolean {
    return Boolean(AttrType.getTpl(type)?.show);
  }

  static isBase(type: number): boolean {
    return AttrType.getTpl(type)?.disType === AttrDisType.CARD_BASE;
  }

  static filterHideAttr<Entry extends AttrEntry>(list: readonly Entry[]): Entry[] {
    return list.filter(({ type }) => AttrType.showAttr(type));
  }

  /** The slot of a piece of equipment. */
  static get2EquipIndex({ equipInfo }: Pick<Item, 'equipInfo'>): number {
    return equipInfo?.equipType ?? 0;
  }

  // ---- reading and combining lists; none of these changes what it is given ----

  static splitAsObj = splitAsObj;
  static splitAsArr = splitAsArr;

  /**
   * One by one as the text has them, or in the order in which panels show them; each with the fields of `extra`, and with
   * `layout` if that is asked for. `asItem` reads the pairs as prices, without looking their items up.
   */
  static splitAsPair<Extra extends object, AsItem extends boolean = false>(
    text: string,
    listSep = '|',
    pairSep = '_',
    sort = false,
    extra?: Extra | null,
    layout = false,
    asItem?: AsItem,
  ): (Pair<AsItem> & Extra)[] {
    const list = splitAsPair(text, listSep, pairSep);
    const rank = ({ type }: AttrEntry) => AttrType.getTpl(type)?.rank ?? 0;
    if (sort) list.sort((a, b) => rank(a) - rank(b));
    return list.map((entry) => {
      const pair = asItem ? { dwBaseId: entry.type, dwCount: entry.value } : entry;
      return { ...pair, ...(layout && { layout }), ...extra } as Pair<AsItem> & Extra;
    });
  }

  /** A list with what a text adds to it. */
  static accumAttrs<Extra extends object>(
    list: readonly AttrEntry[],
    text: string,
    listSep?: string,
    pairSep?: string,
    extra?: Extra,
  ): AttrEntry[] {
    const more = AttrType.toDic(splitAsArr(text, listSep, pairSep));
    const sums = list.map((entry) => {
      const added = more[entry.type];
      delete more[entry.type];
      return added ? { ...entry, ...extra, value: entry.value + added.value } : entry;
    });
    return [...sums, ...Object.values(more).map((entry) => ({ ...entry, ...extra }))];
  }

  /** Each type once with its sum, the lowest first. */
  static combineAttrs(listA: readonly AttrEntry[], listB: readonly AttrEntry[]): AttrEntry[] {
    return Object.values(AttrType.addAttrs(AttrType.addAttrs({}, listA), listB));
  }

  /** Adds a list to a dictionary of the caller's own. */
  static addAttrs(sums: AttrDic, list: readonly AttrEntry[]): AttrDic {
    for (const entry of list) {
      const sum = sums[entry.type];
      if (sum) sum.value += entry.value;
      else sums[entry.type] = { type: entry.type, value: entry.value };
    }
    return sums;
  }

  /** Of two entries for one type the later counts. */
  static toDic(list: readonly AttrEntry[]): AttrDic {
    const dictionary: AttrDic = {};
    for (const entry of list) dictionary[entry.type] = { ...entry };
    return dictionary;
  }

  static arr2Dic(list: readonly AttrEntry[]): AttrTotals {
    const totals: AttrTotals = {};
    for (const { type, value } of list) totals[type] = value;
    return totals;
  }

  /** With whole numbers; `Math.floor` for those that may not promise too much. */
  static getRoundAttrs<Entry extends AttrEntry>(list: readonly Entry[], round = Math.round): Entry[] {
    return list.map((entry) => ({ ...entry, value: round(entry.value) }));
  }

  /** The attributes of now with those of the next step beside them; some only come with that step. */
  static makeUpgradeAttrArr(list: readonly AttrEntry[], next: AttrTotals): (AttrEntry & { nextValue?: number })[] {
    const known = list.map((entry) => (entry.type in next ? { ...entry, nextValue: next[entry.type]! } : entry));
    const types = new Set(list.map(({ type }) => type));
    const added = Object.entries(next).filter(([type]) => !types.has(Number(type)));
    return [...known, ...added.map(([type, nextValue]) => ({ type: Number(type), value: 0, nextValue }))];
  }

  // ---- formulas ----

  /** What an attribute is by its formula. */
  static getValue(type: number, values: AttrTotals): number {
    return AttrType.work(type, 'value', values);
  }

  /** How much power an attribute gives. */
  static toCP(type: number, values: AttrTotals): number {
    return AttrType.work(type, 'power', values) || 0;
  }

  /** A list with what its attributes make of those that formulas work out. */
  static arr2MetaArr(list: readonly AttrEntry[]): AttrEntry[] {
    return [...list, ...AttrType.metaOf(list)];
  }

  static arr2MetaDic(list: readonly AttrEntry[]): AttrTotals {
    return AttrType.arr2Dic(AttrType.arr2MetaArr(list));
  }

  /** Enters what formulas make of its attributes into a dictionary of the caller's own. */
  static obj2MetaObj(sums: AttrDic): AttrDic {
    for (const { type, value } of AttrType.metaOf(Object.values(sums))) sums[type] = { ...sums[type], type, value };
    return sums;
  }

  /** The combat power of a list: by the attributes that formulas work out, if those are in it, else by the others. */
  static getCPByArr(list: readonly AttrEntry[], meta = false): number {
    const { meta: worked, dist, values, given } = AttrType.fill(list);
    let power = 0;
    for (const attribute of meta ? worked : dist) {
      if (given[attribute.type]) power += attribute.power.of(values) || 0;
    }
    AttrType.clear(list);
    return Math.floor(power);
  }

  private static work(type: number, what: 'value' | 'power', totals: AttrTotals): number {
    const attribute = AttrType.attributes.byType[type];
    if (!attribute) {
      const complaint = what === 'value' ? '的计算公式不存在' : '的战力计算公式不存在';
      Logger.getMe().error(`属性类型${type}${complaint}`);
      return 0;
    }
    const list = Object.entries(totals).map(([key, value]) => ({ type: Number(key), value }));
    const result = attribute[what].of(AttrType.fill(list).values);
    AttrType.clear(list);
    return result;
  }

  private static metaOf(list: readonly AttrEntry[]): AttrEntry[] {
    const { all, values } = AttrType.fill(list);
    const worked: AttrEntry[] = [];
    for (const { type, level, value } of all) {
      const result = level === AttrLev.META ? value.of(values) : 0;
      if (result) worked.push({ type, value: result });
    }
    AttrType.clear(list);
    return worked;
  }

  /** Lays the values of a list out by their types. Whoever asks for that cleans up. */
  private static fill(list: readonly AttrEntry[]): Attributes {
    const { attributes } = AttrType;
    const { values, given } = attributes;
    for (const { type, value } of list) {
      values[type] = value;
      given[type] = 1;
    }
    return attributes;
  }

  private static clear(list: readonly AttrEntry[]): void {
    const { values, given } = AttrType.attributes;
    for (const { type } of list) {
      values[type] = 0;
      given[type] = 0;
    }
  }

  private static get attributes(): Attributes {
    AttrType._attributes ??= readAttributes();
    return AttrType._attributes;
  }
}

function readAttributes(): Attributes {
  const all = AttrTpl.all
    .map(({ type, level, vFun, cpFun }) => ({ type, level, value: new Formula(vFun), power: new Formula(cpFun) }))
    .sort((a, b) => a.type - b.type);
  const powerful = all.filter(({ power }) => !power.isNothing);
  const byType: Attribute[] = [];
  for (const attribute of all) byType[attribute.type] = attribute;
  return {
    all,
    byType,
    meta: powerful.filter(({ level }) => level === AttrLev.META),
    dist: powerful.filter(({ level }) => level === AttrLev.DIST),
    // an attribute that the table doesn't know has no place here, and so no effect
    values: new Float64Array(byType.length),
    given: new Uint8Array(byType.length),
  };
}
