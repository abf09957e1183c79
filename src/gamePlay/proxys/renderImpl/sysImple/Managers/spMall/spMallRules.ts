import { type CoinPrice, getCoinByRechargeId } from '../recharge/tiers.ts';
import { FOREVER } from './SPMallCmd.ts';
import type { SPMallTpl } from './SPMallTpl.ts';
import type { SpTpl } from './SpTpl.ts';

/** A group of privileges that the player has. */
export interface Group {
  /** How often it was activated. */
  count: number;
  /** A moment of the server's, or `FOREVER`. */
  end: number;
  /** Its time adds to that of its inner group, where otherwise the longest counts. */
  adds: boolean;
}

/** The groups, with the inner ones that gather the times of others. */
export function withInnerGroups(
  told: ReadonlyMap<number, Group>,
  rows: readonly SpTpl[],
  now: number,
): Map<number, Group> {
  const groups = new Map(told);
  for (const { spId, subId } of rows) {
    const group = subId ? told.get(spId) : undefined;
    if (!group) continue;
    const inner = groups.get(subId) ?? { count: 0, end: now, adds: false };
    const end = group.adds ? Math.max(now, inner.end) + Math.max(0, group.end - now) : Math.max(inner.end, group.end);
    groups.set(subId, { ...inner, end: inner.end === FOREVER || group.end === FOREVER ? FOREVER : end });
  }
  return groups;
}

/** A gift, as it stands for the player. */
export interface Offer {
  tpl: SPMallTpl;
  /** How often its group can be activated. */
  actCnt: number;
  group?: Group;
  /** There is no more of it to buy. */
  act: boolean;
}

export const isActivated = ({ buyType }: SPMallTpl, bought: number, group?: Group): boolean =>
  bought > 0 && ((buyType > 0 && bought >= buyType) || group?.end === FOREVER);

/** What a gift costs in a currency; null for one that is sold for money. */
export function priceOf({ rechargeid, costRes: [coinType = 0, coinNum = 0] }: SPMallTpl): CoinPrice | null {
  return rechargeid ? getCoinByRechargeId(rechargeid) : { coinType, coinNum };
}

/** Whether the player is reminded of it. */
export function isAffordable({ tpl, group, act }: Offer, held: (coin: number) => number): boolean {
  const price = priceOf(tpl);
  return price !== null && !act && tpl.buyType > 0 && group?.end !== FOREVER && held(price.coinType) >= price.coinNum;
}

export const byOpenness = (a: Offer, b: Offer): number => Number(a.act) - Number(b.act) || a.tpl.sort - b.tpl.sort;
