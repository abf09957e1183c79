import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import type { FateTpl } from '#game/resource/pattern/FateTpl';
import { ItemTpl } from '#game/resource/pattern/ItemTpl';
import { QualityType } from '#gamePlay/proxys/logicImpl/QualityType';
import { type Fate, getFateTpl } from './fateRules.ts';

/** What cells and tips show. One that nobody owns has the `onlyId` 0. */
export interface ShownFate {
  data: Fate;
  item: ItemTpl;
  /** The blank that divination may give has none. */
  tpl?: FateTpl;
  /** It is shown as an item, without a level. */
  isItem?: boolean;
}

export interface FateEntry extends ShownFate {
  tpl: FateTpl;
}

export const FateText = { FOOD_NAME: 373, LEVEL: 374, FOOD_LEVEL: 375 } as const;

export const getItemTpl = (id: number): ItemTpl => ItemTpl.get(id)!;

/** Fates that the tables don't know are left out. */
export const entriesOf = (fates: Iterable<Fate>): FateEntry[] =>
  [...fates].flatMap((data) => {
    const tpl = getFateTpl(data.baseId, data.level);
    return tpl ? { data, tpl, item: getItemTpl(data.baseId) } : [];
  });

/** A kind of fate, at a level if it has that. */
export function previewOf(baseId: number, level = 1): ShownFate {
  const tpl = getFateTpl(baseId, level) ?? getFateTpl(baseId);
  const data = { baseId, level, expVal: 0, onlyId: 0, cellIndex: 0, starlv: 0 };
  return { data, tpl, item: getItemTpl(baseId), isItem: tpl?.isExpProp !== 0 };
}

export const byWorth = (a: FateEntry, b: FateEntry): number =>
  b.item.quality - a.item.quality || b.data.level - a.data.level || b.data.baseId - a.data.baseId;

export const frameOf = (quality: number): string => getFullResUrl('uiACBase', QualityType.getBigGridBg(quality));

/** "灯下见喜签.3级" */
export const titleOf = ({ item, data, isItem }: ShownFate): string =>
  isItem ? item.name : `${item.name}.${data.level}${StrTools.toStr(FateText.LEVEL)}`;
