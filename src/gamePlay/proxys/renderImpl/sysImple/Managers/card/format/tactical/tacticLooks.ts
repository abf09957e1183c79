import type { List } from '#engine';
import { getFullResUrl } from '#game/resource/loader/ResType';
import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { cellAttrs } from './tacticRules.ts';
import type { TacticalTpl } from './tpl/TacticalTpl.ts';

export const tacticIcon = (tactic?: TacticalTpl): string =>
  tactic?.iconRes ? getFullResUrl('icon', tactic.iconRes) : '';

/** What a tactic gives a cell, such as "防御加成+5%". */
export const cellTexts = (tactic: TacticalTpl | undefined, cell: number): string[] =>
  cellAttrs(tactic, cell).map(({ type, value }) => `${AttrType.toName(type)}+${AttrType.toStr(type, value)}`);

const ROW_HEIGHT = 44;

/** Fills a list of attributes in a tip, which is as high as its rows. */
export function fitRows(list: List, attrs: readonly AttrEntry[]): void {
  list.height = Math.ceil(attrs.length / Math.max(1, list.repeatX)) * ROW_HEIGHT;
  list.array = attrs;
}
