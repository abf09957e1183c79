// What both sides know of the gifts for first payments.
import type { FirstChargeTpl } from './FirstChargeTpl.ts';

export const FirstChargeCode = { ER_SUCC: 1, ER_GIFT: 2, ER_REPEATE: 3, ER_RECHARGE: 4, ER_LOGIN: 5 } as const;
export const DailyChargeCode = { EC_SUCC: 1, EC_BAG: 2, EC_NODATA: 3, EC_GET: 4, EC_YB: 5 } as const;

/** How a tier of the day stands. */
export const DailyStat = { NONE: 0, CAN: 1, GOT: 2 } as const;

/** A tier that was paid for: on how many days the player has come in since, and a bit for each that he has claimed. */
export interface PaidTier {
  login: number;
  isreward: number;
}

export interface FirstChargeDay {
  tpl: FirstChargeTpl;
  claimed: boolean;
  claimable: boolean;
}

export function dayOf(tpl: FirstChargeTpl, tier?: PaidTier): FirstChargeDay {
  const claimed = tier !== undefined && (tier.isreward & (1 << tpl.day)) !== 0;
  return { tpl, claimed, claimable: tier !== undefined && !claimed && tier.login > tpl.day };
}
