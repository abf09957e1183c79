// What can be bought in the limited shop. The world asks the same.
import { dayOf, monthOf, weekdayOf } from '#game/kyr/render/sysTools/calendar';
import { LimitShopType } from './LimitShopCmd.ts';
import type { LimitShopTpl } from './LimitShopTpl.ts';

/** A pack, and how often it has been bought in its period. */
export interface Pack {
  readonly tpl: LimitShopTpl;
  readonly buyTime: number;
}

export const isFree = ({ rechargeID }: LimitShopTpl): boolean => rechargeID < 0;
export const isBundle = ({ type, relevGift }: LimitShopTpl): boolean =>
  type === LimitShopType.DAY && relevGift.length > 0;
export const isUnclaimed = ({ tpl, buyTime }: Pack): boolean => isFree(tpl) && buyTime === 0;

/** The bundle and its packs shut each other out for the day: whether the other side has been bought. */
export const isShutOut = (tpl: LimitShopTpl, packs: readonly Pack[]): boolean =>
  packs.some(
    (other) => other.buyTime > 0 && (tpl.relevGift.includes(other.tpl.id) || other.tpl.relevGift.includes(tpl.id)),
  );

/** Whether today's bundle can still be had, by paying or from the days that are paid for. */
export const isBundleOpen = ({ tpl, buyTime }: Pack, packs: readonly Pack[]): boolean =>
  buyTime === 0 && !isShutOut(tpl, packs);

/** The whole days that a period has after today. */
export function daysLeftOf(type: number, now: number): number {
  if (type === LimitShopType.WEEK) return 7 - weekdayOf(now);
  return type === LimitShopType.MONTH ? monthOf(now).end - dayOf(now) - 1 : 0;
}
