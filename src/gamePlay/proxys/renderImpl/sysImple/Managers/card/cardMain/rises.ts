import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { withMeta } from '../strength/strength.ts';

interface Rise extends AttrEntry {
  /** After the step. */
  value2: number;
}

/** What a step does to a hero's hit points, attack, defence and speed, in whole numbers as on his page. */
export function risesOf(before: readonly AttrEntry[], after: readonly AttrEntry[]): Rise[] {
  const next = AttrType.arr2Dic(withMeta(after));
  return AttrType.makeUpgradeAttrArr(withMeta(before), next)
    .filter(({ type }) => AttrType.isBase(type) && AttrType.showAttr(type))
    .map(({ type, value, nextValue = 0 }) => ({ type, value: Math.floor(value), value2: Math.floor(nextValue) }));
}
