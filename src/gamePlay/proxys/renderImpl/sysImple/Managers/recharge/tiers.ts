import { RmbTpl } from '../activity/tpl/RmbTpl.ts';
import { ReChargeTpl } from './tpl/ReChargeTpl.ts';

/** The kinds of tiers. */
export const RechargeType = {
  /** A plain top-up. */
  RECHARGE: 1,
  MONTHCARD_L: 2,
  MONTHCARD_S: 3,
  CLAN_RED_BAG: 5,
  HIT_GIFT: 18,
  OPT_BOX: 20,
  WEEK_CARD: 24,
} as const;

export interface CoinPrice {
  coinType: number;
  coinNum: number;
}

export const tierOf = (id: number): ReChargeTpl | null => ReChargeTpl.get(id);

/** The pack that a tier stands for. Not every tier has one. */
export const packOf = (id: number): RmbTpl | null => RmbTpl.peek(id) ?? null;

/** What a tier costs in a currency of the game; null for one that is sold for money. */
export function getCoinByRechargeId(id: number): CoinPrice | null {
  const pack = packOf(id);
  return pack?.resType ? { coinType: pack.resType, coinNum: pack.resNum } : null;
}

/** The top-ups of a channel of payment, from the smallest. */
export function topUpsOf(channelType: number): readonly ReChargeTpl[] {
  return ReChargeTpl.where({ chargeType: RechargeType.RECHARGE, channelType });
}
