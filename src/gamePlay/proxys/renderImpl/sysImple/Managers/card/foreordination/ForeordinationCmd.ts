export const ForeordinationCmd = {
  /** The levels of all active bonds. */
  ALL: '3.216',
  /** One has another level, or none any more. */
  CHANGED: '3.217',
} as const;

export const BondChange = { ALIVE: 0, LOSE: 1 } as const;
