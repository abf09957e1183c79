import type { AttrTpl } from './AttrTpl.ts';
import { TplTable } from './TplTable.ts';

const rowOf = (type: number) => TplTable.getTbl<AttrTpl>('mydb_shuxingmeiju_tbl').getTplInfo(type);

/** What the player calls an attribute. */
export function attrName(type: number): string {
  return rowOf(type)?.showName ?? '';
}

/** How much of it, as the player reads it. Percentages are kept in ten-thousandths. */
export function attrAmount(type: number, value: number): string {
  return rowOf(type)?.isPercent ? `${(value / 100).toFixed(1)}%` : String(Math.round(value));
}
