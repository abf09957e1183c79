// What the screens of the star chart have in common.

import type { Tab } from '#engine';
import { getFullResUrl } from '#game/resource/loader/ResType';
import type { AttrEntry } from '#game/resource/pattern/attrLists';
import type { GrowingAttr } from '../attr/AttrCellA.ts';
import { type KnownSkill, knownSkill } from '../skill/knownSkill.ts';
import type { XingguangSkillTpl } from './tpl/XingguangSkillTpl.ts';

export const CHART_PANEL = { atlas: 'xingpan.json', free: true } as const;

/** The base values of life, attack, defence and speed. */
export const MAIN_ATTRS = [5, 6, 7, 8];
export const isMainAttr = ({ type }: AttrEntry): boolean => type <= Math.max(...MAIN_ATTRS);

export const chartPicture = (file: string | 0): string => getFullResUrl('uiAtlasClip', 'xingpan', file);

/** An attribute, and a boost, as a row of a list. */
export const asRow = (entry: AttrEntry): GrowingAttr => ({ ...entry, separator: '：' });
export const asBoost = (entry: AttrEntry): GrowingAttr => ({ ...asRow(entry), spe: true, name: '星光体' });

export const skillOfPage = ({ skill }: XingguangSkillTpl): KnownSkill | null => knownSkill(skill);

/** A tab for each page; a single page needs none. */
export function showPageTabs(tabs: Tab, pages: number): void {
  if (tabs.items.length < pages) tabs.labels = Array.from({ length: pages }, (_, i) => `第${i + 1}页`).join(',');
  tabs.visible = pages > 1;
}
