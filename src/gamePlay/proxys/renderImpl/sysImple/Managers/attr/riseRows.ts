// What a step does to attributes, as rows of `<AttrRise/>` show it.
import { getFullResUrl } from '#game/resource/loader/ResType';
import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { UNCHANGED } from './AttrCellBase.ts';

export interface AttrStep extends AttrEntry {
  nextvalue: number;
}

/** Every attribute of either list, the lowest type first. */
export function stepsBetween(now: readonly AttrEntry[], next: readonly AttrEntry[]): AttrStep[] {
  const [before, after] = [AttrType.arr2Dic(now), AttrType.arr2Dic(next)];
  return Object.keys({ ...before, ...after })
    .map(Number)
    .map((type) => ({ type, value: before[type] ?? 0, nextvalue: after[type] ?? 0 }));
}

const RISING = '#6fce6c';

/** What comes next, green only if the step changes it. */
export const nextText = (now: string, next: string) => ({ text: next, color: next === now ? UNCHANGED : RISING });

export const riseRow = (type: number, now: string, next: string) => ({
  imgIcon: getFullResUrl('icon', AttrType.getSimbolRes(type)),
  name: AttrType.toName(type),
  now,
  next: nextText(now, next),
});

export const stepRow = ({ type, value, nextvalue }: AttrStep) =>
  riseRow(type, AttrType.toStr(type, value), AttrType.toStr(type, nextvalue));

/** One for each attribute of either list. Where there is no next step, words stand in its place. */
export function riseRows(now: readonly AttrEntry[], next: readonly AttrEntry[] | string) {
  if (typeof next !== 'string') return stepsBetween(now, next).map(stepRow);
  return stepsBetween(now, []).map(({ type, value }) => riseRow(type, AttrType.toStr(type, value), next));
}
