/*
 * Gathers the converters that templates put beside their captions, some of them made for given
 * separators. A converter is called with the column's value and the record being built, and what
 * it returns becomes the field. The parsing is left to the modules for attributes, items and
 * texts; only `cusCompAttr` writes further fields into the record.
 */
import { type AttrEntry, type AttrTotals, splitAsArr, splitAsObj, splitAsPair } from './attrLists.ts';
import type { Cus } from './columns.ts';
import { splitAsAmounts, splitAsItem, splitAsItems, splitAsSkill, splitAsSkills } from './itemLists.ts';
import { splitAsInt, splitAsInts, splitAsTexts } from './textLists.ts';

const isNone = (value: number | string) => !value || value === '0';

/** Keeps the text of the column and adds its attributes, as a list and by type. */
function cusCompAttr<L extends string = 'attrArr', D extends string = 'attrDic'>(
  listField = 'attrArr' as L,
  dictField = 'attrDic' as D,
): Cus<string, string, Readonly<Record<L, AttrEntry[]> & Record<D, AttrTotals>>> {
  // The list keeps repeated types and fractions, the dictionary sums whole numbers: "1_100|1_0.5"
  // gives two entries, but `{ 1: 100 }`.
  return (text, record) => {
    record[listField] = splitAsPair(text);
    record[dictField] = splitAsObj(text);
    return text;
  };
}

/** What templates turn the values of their columns into. */
export const VCus = {
  /** Names carry notes of their authors behind a "_". */
  splitNameWith_: (text: string) => text.split('_')[0]!,
  // 0, "0" and an empty text come back unchanged, without an extension.
  addPngExt: (value: number | string) => (isNone(value) ? (value as string | 0) : `${value}.png`),
  addJpgExt: (value: number | string) => (isNone(value) ? (value as string | 0) : `${value}.jpg`),
  addPost:
    (suffix: string, prefix = '') =>
    (value: number | string) =>
      `${prefix}${value}${suffix}`,
  split: (separator: string) => (text: string) => text.split(separator),
  split2Int: (separator: string) => (text: string) => splitAsInt(text, separator),
  splitAsPair:
    (sep1 = '|', sep2 = '_') =>
    (text: string) =>
      splitAsTexts(text, sep1, sep2),
  splitAsInts:
    (sep1 = '|', sep2 = '_') =>
    (text: string) =>
      splitAsInts(text, sep1, sep2),
  splitAsDic:
    (sep1 = '|', sep2 = '_') =>
    (text: string) =>
      splitAsObj(text, sep1, sep2),
  cusSplitAsArr:
    (sep1 = '|', sep2 = '_') =>
    (text: string) =>
      splitAsArr(text, sep1, sep2),
  cusCompAttr,
  cusSkill: () => cusCompAttr('skillArr', 'skillDic'),
  // Wrapped to pass the text alone: a converter's second argument is the record, which would be
  // taken for the separator.
  splitAsSkill: (text: string) => splitAsSkill(text),
  splitAsObj: (text: string) => splitAsItem(text),
  splitAsItems: (text: string) => splitAsItems(text),
  splitAsAmounts,
  splitAsSkills,
};
