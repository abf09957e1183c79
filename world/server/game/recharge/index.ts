import { BuyCode, RechargeCmd } from '#features/recharge/RechargeCmd';
import { getCoinByRechargeId, RechargeType, topUpsOf } from '#features/recharge/tiers';
import {
  Coin,
  countOf,
  did,
  type Feature,
  give,
  kept,
  need,
  needCount,
  needRoom,
  type Player,
  pay,
  reward,
  tally,
  tellSurely,
  times,
} from '../kit/index.ts';
import { Refusal } from '../kit/refusals.ts';
import { packs, sellerOf, tiers } from './selling.ts';

export { packs, tiers } from './selling.ts';

declare module '../kit/deeds.ts' {
  interface Deeds {
    /** So many hundredths of a yuan were paid for the tier `of`. */
    recharged: Plain;
    /** So many of the tier `of`, for money or for a currency. */
    boughtTier: Plain;
  }
}

/** The VIP experience for a yuan: as much as the colour diamonds that it buys. */
const EXP_A_YUAN = 10;
const MOST_PACKS = 99;

/** A bit for each top-up that was bought, by its place in the list, from 1. */
const firstsOf = kept('recharge', () => ({ logs: 0 }));

const tell = (player: Player) => player.send(RechargeCmd.FIRST_LOG, firstsOf(player));

/** The next top-up of each tier is a first one again. */
export function resetFirstCharges(player: Player): void {
  firstsOf(player).logs = 0;
  tell(player);
}

/** Why a tier can't be bought for money now, as a `BuyCode`; 0 if it can. */
export function obstacleTo(player: Player, tier: number): number {
  try {
    need(!getCoinByRechargeId(tier), BuyCode.WRONG_MONEY_TYPE);
    need(tiers.get(tier)?.needMoney, BuyCode.NO_SUCH_PACK);
    need(sellerOf(player, tier), BuyCode.NOT_ON_SALE).check?.(player, tier, 1);
    return 0;
  } catch (error) {
    if (error instanceof Refusal) return error.code;
    throw error;
  }
}

/** Money has been paid for a tier to which there was no obstacle. */
export function deliverPaid(player: Player, tier: number): void {
  const { needMoney } = tiers.row(tier);
  const count = Math.round(needMoney * 100);
  // it comes without a request, and perhaps while he is away
  tellSurely(player, () => sellerOf(player, tier)!.deliver(player, tier, 1));
  give(player, [
    [Coin.RECHARGED_YB, count],
    [Coin.TODAY_YB, count],
    [Coin.VIP_EXP, Math.round(needMoney * EXP_A_YUAN)],
  ]);
  did(player, 'recharged', { of: tier, count });
  did(player, 'boughtTier', { of: tier });
}

/** Top-ups, and the way of all that is sold as a tier. The money is taken by the web service `orders`. */
export const recharge: Feature = {
  enter: tell,
  newDay(player) {
    // a payment may have come today while he was away
    pay(player, [Coin.TODAY_YB, Math.max(0, countOf(player, Coin.TODAY_YB) - tally(player, 'recharged', 'today'))]);
  },
  requests: {
    [RechargeCmd.BUY_PACK](player, { index, num }) {
      const pack = need(packs.get(index), BuyCode.NO_SUCH_PACK);
      need(pack.resType, BuyCode.WRONG_MONEY_TYPE);
      needCount(num, MOST_PACKS);
      const seller = need(sellerOf(player, index), BuyCode.NOT_ON_SALE);
      seller.check?.(player, index, num);
      needRoom(player, times(pack.rwd, num), BuyCode.BAG_FULL);
      pay(player, [pack.resType, pack.resNum * num], BuyCode.NOT_ENOUGH);
      seller.deliver(player, index, num);
      did(player, 'boughtTier', { of: index, count: num });
      player.result(RechargeCmd.BUY_PACK, BuyCode.SUCCESS);
    },
  },
  seller: {
    sells: (tier) => tiers.get(tier)?.chargeType === RechargeType.RECHARGE,
    deliver(player, tier) {
      const { colorYB, firstCharge, yb, channelType } = tiers.row(tier);
      const bit = 2 << topUpsOf(channelType).findIndex(({ id }) => id === tier);
      const firsts = firstsOf(player);
      const bonus = firsts.logs & bit ? yb : firstCharge;
      firsts.logs |= bit;
      reward(player, [
        [Coin.COLOR_DIAMOND, colorYB],
        [Coin.YB, bonus],
      ]);
      tell(player);
    },
  },
  veteran(player) {
    firstsOf(player).logs = 0b1111000;
    give(player, [
      [Coin.COLOR_DIAMOND, 6800],
      [Coin.RECHARGED_YB, 268_000],
    ]);
  },
  wishes: {
    '充值/到账': {
      hint: '充值档位编号，例如 1',
      grant(player, tier = 1) {
        need(!obstacleTo(player, tier));
        deliverPaid(player, tier);
      },
    },
  },
};
