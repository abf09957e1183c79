import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { SPType } from '../spMall/SPType.ts';
import type { GoldTpl } from './GoldTpl.ts';
import { nextRound } from './nextRound.ts';

/** What the offers depend on. */
interface Exchanger {
  /** The gold rate of his stage, and his VIP level's bonus in ten-thousandths. */
  rate: number;
  bonus: number;
  isEventOn: boolean;
  privilege(type: number): number;
  spent(type: number): number;
}

export interface GoldOffer {
  tpl: GoldTpl;
  gold: number;
  left: number;
  /** Of its next use. */
  price?: AttrEntry;
}

export function offersOf(
  rows: readonly GoldTpl[],
  { rate, bonus, isEventOn, privilege, spent }: Exchanger,
): GoldOffer[] {
  return rows.map((tpl, place) => {
    const extra = (isEventOn ? tpl.extraCount : 0) + privilege(place ? SPType.PAY_GOLD_CNT : SPType.FREE_GOLD_CNT);
    return {
      tpl,
      gold: nextRound(Math.floor(tpl.times * rate) * (1 + bonus / 10_000)),
      left: Math.max(0, tpl.buy + extra - spent(tpl.type)),
      price: tpl.cost[spent(tpl.type)] ?? tpl.cost.at(-1),
    };
  });
}

/** When the uses begin anew: at some points before the coming midnight, and at that. */
export function nextRefresh(now: number, midnight: number, before: readonly number[]): number {
  return Math.min(midnight, ...before.map((seconds) => midnight - seconds).filter((point) => point > now));
}
