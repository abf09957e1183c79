import type { OptionSummonTpl } from '../tpl/OptionSummonTpl.ts';

export const isOfPeriod = ({ seqId }: OptionSummonTpl, period: number): boolean =>
  (seqId[0] ?? 0) < 1 || seqId.includes(period);

/** Whether a prize can be chosen in a period, on a day of the zone. */
export const isOffered = (row: OptionSummonTpl, period: number, day: number): boolean =>
  isOfPeriod(row, period) && row.unlockDay < day;
