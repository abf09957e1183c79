// What a fund pays and costs as it stands. The world asks the same.
import type { stSingleFundInfo } from '#game/kyr/netconnection/command';
import { FundType } from './FundCmd.ts';
import { FundTpl } from './FundTpl.ts';

export const rowsOfFund = (type: number, round: number): readonly FundTpl[] => FundTpl.where({ type, round });

/** It is sold from when this function opens; always, if it is 0. */
export const functionOfFund = (type: number): number => rowsOfFund(type, 1)[0]?.funID ?? 0;

/** What those are called that pay daily. The others pay when a level or a floor is reached. */
export const DAILY_FUNDS: Readonly<Record<number, string>> = {
  [FundType.INDULGENCE]: '畅享基金',
  [FundType.LUXURY]: '豪华基金',
};

export const paysDaily = (type: number): boolean => type in DAILY_FUNDS;

export const isReached = (info: stSingleFundInfo, { type, sort, condi }: FundTpl): boolean =>
  paysDaily(type) ? info.progressDay >= sort : info.nowVal >= condi;

export const isClaimed = (info: stSingleFundInfo, { sort }: FundTpl): boolean => info.progress.includes(sort);

export const isDue = (info: stSingleFundInfo, row: FundTpl): boolean =>
  info.buyTime !== 0 && isReached(info, row) && !isClaimed(info, row);

export const isDiscounted = (info: stSingleFundInfo, first: FundTpl): boolean =>
  first.isPirce !== 0 && first.pirceDay >= info.progressDay;

/** The tier that buys it today. */
export const tierOnSale = (info: stSingleFundInfo, first: FundTpl): number =>
  isDiscounted(info, first) ? first.pirceCharge : first.rechargeId;
