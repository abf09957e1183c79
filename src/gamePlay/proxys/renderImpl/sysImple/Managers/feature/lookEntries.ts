import type { Label, List } from '#engine';
import { splitAsPair } from '#game/resource/pattern/attrLists';
import { CardTpl } from '#game/resource/pattern/CardTpl';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { SysRef } from '../../SysRef.ts';
import { collection } from '../card/libra/collection.ts';
import type { FeatureTpl } from './FeatureTpl.ts';
import type { Unlocker } from './featureRules.ts';

/** A head or a figure in its list. */
export interface LookEntry {
  tpl: FeatureTpl;
  /** The hero that it comes with. */
  fellow: CardTpl | null;
  icon: string;
  unlocked: boolean;
  inUse: boolean;
}

export const me: Unlocker = {
  get vip() {
    return MyLogicData.VipLev;
  },
  maxStar: (sign) => collection.maxStarOf(sign),
  hasFashion: (id) => SysRef.fashionManager.isGet(id),
};

export const fellowOf = ({ req0, reqFashion }: FeatureTpl): CardTpl | null =>
  (req0 && !reqFashion.length && CardTpl.get(req0)) || null;

/** What is worn, what can be, and then the heroes from the commonest up. */
export function byUse(a: LookEntry, b: LookEntry): number {
  return (
    Number(b.inUse) - Number(a.inUse) ||
    Number(b.unlocked) - Number(a.unlocked) ||
    Number(a.fellow !== null) - Number(b.fellow !== null) ||
    (a.fellow && b.fellow ? a.fellow.tx - b.fellow.tx || a.tpl.req0 - b.tpl.req0 : 0) ||
    a.tpl.id - b.tpl.id
  );
}

/** What a thing gives all heroes, or that it gives nothing. */
export function showBonus({ listAttr, labNil }: { listAttr: List; labNil: Label }, attrs = ''): void {
  listAttr.array = splitAsPair(attrs);
  labNil.visible = listAttr.array.length === 0;
}
