import { RmbTpl, UNLIMITED } from '#features/activity/tpl/RmbTpl';
import { BuyCode } from '#features/recharge/RechargeCmd';
import { ReChargeTpl } from '#features/recharge/tpl/ReChargeTpl';
import { need, type Player, table } from '../kit/index.ts';

export const tiers = table(ReChargeTpl);
export const packs = table(RmbTpl);

/** A feature that sells tiers. It needn't know whether they are paid with money or with a currency. */
export interface Seller {
  sells(tier: number): boolean;
  /** Refuses with a `BuyCode`, before anything is paid. It changes nothing. */
  check?(player: Player, tier: number, count: number): void;
  /** They are paid for. The player may be away. */
  deliver(player: Player, tier: number, count: number): void;
}

export const sellerOf = ({ game }: Player, tier: number): Seller | undefined =>
  game.features.having('seller').find(({ seller }) => seller.sells(tier))?.seller;

/** Refuses unless a pack can be bought so many times in all. */
export function needWithinLimit(tier: number, total: number): void {
  const { limitCnt } = packs.row(tier);
  need(limitCnt === UNLIMITED || total <= limitCnt, BuyCode.LIMIT_REACHED);
}
