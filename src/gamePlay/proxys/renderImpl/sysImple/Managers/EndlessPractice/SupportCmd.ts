export const SupportCmd = {
  PAGE: '10.35',
  REQ_DISPATCH: '13.11',
  REQ_HIRE: '13.12',
  RESULT: '13.13',
  /** A hero has been lent or hired. */
  MSG_ENTRY: '13.14',
} as const;

export const SupportCode = {
  NO_SUCH_HERO: 1,
  LENT_TODAY: 2,
  HIRED_TODAY: 5,
  NOT_LENT: 6,
  TOO_WEAK: 7,
  NO_FRIEND: 8,
  WRONG_CAMP: 9,
} as const;

/** Which trial. */
export const SupportFuncType = { ENDLESS_PRACTICE: 0, CAMP_PRAC: 1 } as const;

/** Which page: what friends lend to the player, or what he lends. */
export const SupportType = { SUPPORT_ME: 0, MYSUPPORT: 1 } as const;

const GP_POWER_RATIO = 172;

/** How much of the power of the player's best hero a hired one may have, in percent. */
export const hirePercent = (parameter: (id: number) => number): number => parameter(GP_POWER_RATIO) / 100;

/** The most power that a hired hero may have. Heroes that were never raised don't count. */
export function hireLimit(own: readonly { level: number; power: number }[], parameter: (id: number) => number): number {
  const best = own.reduce((most, { level, power }) => (level === 1 ? most : Math.max(most, power)), 0);
  return (best * hirePercent(parameter)) / 100;
}
