export const SPMallCmd = {
  GROUPS: '13.68',
  GROUP: '13.69',
  VALUES: '13.70',
  VALUE: '13.71',
  GIFTS: '13.72',
  BUY: '13.73',
  GIFT: '13.74',
  /** The value of a privilege has changed. */
  REFRESHED: 'refreshSpMallInfos',
} as const;

export const SPMallCode = { FAILED: 0, BOUGHT: 1, NO_SUCH_GIFT: 2, LIMIT_REACHED: 3, NOT_ENOUGH: 4 } as const;

/** What is told of a single group. */
export const GroupOpt = { UPDATE: 0, ADD: 1, DELETE: 2 } as const;

/** The time of a privilege that never ends. */
export const FOREVER = -1;
