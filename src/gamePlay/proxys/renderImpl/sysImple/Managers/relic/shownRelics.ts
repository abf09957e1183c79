// What the screens of relics have in common.

import { getFullResUrl } from '#game/resource/loader/ResType';
import type { AttrEntry } from '#game/resource/pattern/attrLists';
import type { CostBase } from '../Others/runtime/CostBase.ts';
import { CoinType } from '../shop/CoinType.ts';
import { type KnownSkill, knownSkill } from '../skill/knownSkill.ts';
import type { RelicCost } from './relicRules.ts';
import type { RelicGrid } from './runtime/RelicGrid.ts';
import type { RelicTpl } from './tpl/RelicTpl.ts';

const QUALITY_SKINS = ['img_r.png', 'img_sr.png', 'img_ssr.png', 'img_ssr1.png'];
const NO_ATTRS = [13, 14, 15, 16].map((type) => ({ type, value: 0 }));

export const RELIC_PANEL = { atlas: 'shenqi.json', free: true } as const;

export const RelicText = { RELIC: 767, WEAR: 281, LEVEL: 374, OPENS: 44 } as const;

export const relicPicture = (file: string): string => getFullResUrl('uiAtlasClip', 'shenqi', file);

export function getRelicQualitySkin(quality: number): string {
  const file = QUALITY_SKINS[quality];
  return file ? getFullResUrl('uiACBase', file) : '';
}

export const skillOfRelic = ({ relicSkill }: RelicTpl): KnownSkill | null => knownSkill(relicSkill);

/** A list of attributes is never left bare. */
export const orZeros = (attrs: readonly AttrEntry[]): readonly AttrEntry[] => (attrs.length ? attrs : NO_ATTRS);

/** The n-th box shows the n-th cost, and hides without one. */
export function showCosts(boxes: readonly CostBase[], costs: readonly RelicCost[]): void {
  boxes.forEach((box, i) => {
    const cost = costs[i];
    box.visible = cost !== undefined;
    if (cost) box.setItem(cost, CoinType.isCoin(cost.dwBaseId));
  });
}

/** The figure floats on undisturbed while it is the same. */
export function showFigure(figure: RelicGrid, tpl?: RelicTpl): void {
  if (figure.dataSource?.tpl?.effID !== tpl?.effID) figure.dataSource = tpl ? { tpl } : null;
}
