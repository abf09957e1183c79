import { getFullResUrl } from '#game/resource/loader/ResType';
import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { withMeta } from '../strength/strength.ts';

export interface Rise extends AttrEntry {
  /** After the step. */
  value2: number;
}

/** What a step does to a hero's hit points, attack, defence and speed, in whole numbers. */
export function risesOf(before: readonly AttrEntry[], after: readonly AttrEntry[]): Rise[] {
  const next = AttrType.arr2Dic(withMeta(after));
  return AttrType.makeUpgradeAttrArr(withMeta(before), next)
    .filter(({ type }) => AttrType.isBase(type) && AttrType.showAttr(type))
    .map(({ type, value, nextValue = 0 }) => ({ type, value: Math.round(value), value2: Math.round(nextValue) }));
}

/** The record of an `AttrRise`. */
export const riseRow = (type: number, now: string, next: string) => ({
  imgIcon: getFullResUrl('icon', AttrType.getSimbolRes(type)),
  name: AttrType.toName(type),
  now,
  next,
});

/** Such a record for each attribute of either list. Where there is no next step, words stand in its place. */
export function riseRows(now: readonly AttrEntry[], next: readonly AttrEntry[] | string) {
  const before = AttrType.arr2Dic(now);
  const after = typeof next === 'string' ? {} : AttrType.arr2Dic(next);
  return Object.keys({ ...before, ...after })
    .map(Number)
    .map((type) => {
      const [from, to] = [before, after].map((values) => AttrType.toStr(type, values[type] ?? 0));
      return riseRow(type, from!, typeof next === 'string' ? next : to!);
    });
}
