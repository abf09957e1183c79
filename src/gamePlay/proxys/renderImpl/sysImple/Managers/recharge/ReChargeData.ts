import { CoinType } from '../shop/CoinType.ts';

/** What the player has paid: in hundredths of a yuan, but for `TotalRecharge`. */
export const ReChargeData = {
  YB_RATE: 100,

  get Total(): number {
    return CoinType.getCoinNum(CoinType.RECHARGED_YB);
  },
  get TotalYB(): number {
    return ReChargeData.Total;
  },
  get Today(): number {
    return CoinType.getCoinNum(CoinType.TODAY_YB);
  },
  /** In yuan. */
  get TotalRecharge(): number {
    return ReChargeData.Total / ReChargeData.YB_RATE;
  },
};
