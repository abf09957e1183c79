import { FmtType } from '../card/format/FmtType.ts';
import { SPType } from '../spMall/SPType.ts';

/** The diamonds that an attempt costs. */
export const ATTEMPT_PRICE = 50;

const Param = { FREE: 400, PURCHASES: 401 };

export const lineUpOf = (element: number): number => FmtType.ELEINS_WATER + element - 1;

/** All elements share the attempts of a day. */
export function attemptsOf(
  { used, buy }: { used: number; buy: number },
  parameter: (id: number) => number,
  privilege: (type: number) => number,
) {
  const free = parameter(Param.FREE) + privilege(SPType.ELEINS_FREE);
  const purchases = parameter(Param.PURCHASES) + privilege(SPType.ELEINS_PAY);
  return { free, purchases, left: Math.max(0, free + buy - used), buyable: Math.max(0, purchases - buy) };
}
