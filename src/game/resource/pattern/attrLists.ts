/** An attribute of a hero, an item or a level, such as 100 attack. */
export interface AttrEntry {
  type: number;
  value: number;
}

/** Attribute type → value. */
export type AttrTotals = Record<number, number>;

const isEmpty = (text: string) => !text || text === '0';

/** The attributes of a text such as "1_100|2_50", one by one. */
export function splitAsPair(text: string, listSep = '|', pairSep = '_'): AttrEntry[] {
  if (isEmpty(text)) return [];
  return text.split(listSep).map((part) => {
    const [type, value] = part.split(pairSep);
    return { type: Number.parseInt(type!, 10), value: Number(value) };
  });
}

/** The same attributes in whole numbers, each type once with its sum. `swap`: the value stands before the type. */
export function splitAsObj(text: string, listSep = '|', pairSep = '_', swap = false): AttrTotals {
  const totals: AttrTotals = {};
  if (isEmpty(text)) return totals;
  for (const part of text.split(listSep)) {
    const [first, second] = part.split(pairSep).map((field) => Number.parseInt(field, 10));
    const [type, value] = swap ? [second!, first!] : [first!, second!];
    totals[type] = (totals[type] ?? 0) + value;
  }
  return totals;
}

/** Each type once with its sum, the lowest type first. */
export function splitAsArr(text: string, listSep = '|', pairSep = '_'): AttrEntry[] {
  const totals: AttrTotals = {};
  for (const { type, value } of splitAsPair(text, listSep, pairSep)) totals[type] = (totals[type] ?? 0) + value;
  return Object.entries(totals).map(([type, value]) => ({ type: Number(type), value }));
}
