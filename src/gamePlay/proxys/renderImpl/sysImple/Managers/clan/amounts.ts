import { splitAsInts } from '#game/resource/pattern/textLists';

/** So many of an item, or of a currency by its type. */
export interface Amount {
  dwBaseId: number;
  dwCount: number;
}

/** A column that mixes both, such as "6_100|320001_2". */
export const splitAsAmounts = (text: string): Amount[] =>
  splitAsInts(text).flatMap(([dwBaseId, dwCount = 0]) => (dwBaseId ? { dwBaseId, dwCount } : []));
