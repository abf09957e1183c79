import { AttrTpl } from '#game/resource/pattern/AttrTpl';
import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';

const NO_TEXT = '0';

/** All attributes that are ever shown, also those of which a hero has none, each with what it means for this one. */
export function attrDetails(attrs: readonly AttrEntry[]): (AttrEntry & { tipDesc?: string })[] {
  const values = AttrType.arr2Dic(attrs);
  // "[21]" in a text stands for the hero's attribute 21
  const filled = (desc: string) =>
    desc.replace(/\[(\d+)\]/g, (_, other) => AttrType.toStr(Number(other), values[Number(other)] ?? 0));
  return AttrTpl.all
    .filter(({ show }) => show)
    .map(({ type, desc }) => ({ type, value: values[type] ?? 0, ...(desc !== NO_TEXT && { tipDesc: filled(desc) }) }));
}
