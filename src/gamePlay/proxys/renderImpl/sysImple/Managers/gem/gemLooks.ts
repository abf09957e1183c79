// How the windows of gems show a gem, and what a step does to it.

import type { ItemBox } from '#game/kyr/render/sysTools/comp/ItemBox';
import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { riseRow } from '../card/cardMain/rises.ts';
import type { GemTpl } from './tpl/GemTpl.ts';

export interface AttrStep extends AttrEntry {
  nextvalue: number;
}

/** An icon without its count, whose taps go to what lies behind it. */
export function showPlain(box: ItemBox, { dwBaseId }: Pick<Item, 'dwBaseId'>): void {
  box.dataSource = { dwBaseId };
  box.icon!.canOperate = false;
}

export const allAttrsOf = ({ attrs, speAttr }: GemTpl): AttrEntry[] => [...attrs, ...speAttr];

export const bonusText = ({ type, value }: AttrEntry): string => `+${AttrType.toStr(type, value)}`;

/** Every attribute of either list, the lowest type first. */
export function stepsBetween(now: readonly AttrEntry[], next: readonly AttrEntry[]): AttrStep[] {
  const [before, after] = [AttrType.arr2Dic(now), AttrType.arr2Dic(next)];
  return Object.keys({ ...before, ...after })
    .map(Number)
    .map((type) => ({ type, value: before[type] ?? 0, nextvalue: after[type] ?? 0 }));
}

/** The record of an `AttrRise`. */
export const stepRow = ({ type, value, nextvalue }: AttrStep) =>
  riseRow(type, AttrType.toStr(type, value), AttrType.toStr(type, nextvalue));
