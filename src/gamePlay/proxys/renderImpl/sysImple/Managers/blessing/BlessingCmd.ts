export const BlessingCmd = { MSG_BLESS: '2.156', REQ_OPER: '2.157' } as const;

/** What `REQ_OPER` asks for. */
export const BlessingAction = { LEVEL: 1, GRADE: 2, STONES: 3 } as const;

/** Its results; the first three are successes. */
export const BlessingCode = {
  LEVELLED: 0,
  GRADED_UP: 8,
  STONES_USED: 9,
  NO_LEVEL: 1,
  NO_GRADE: 2,
  NO_STEP: 3,
  EXP_SHORT: 4,
  STARS_SHORT: 5,
  STONES_SHORT: 6,
  OVER_THE_LIMIT: 7,
} as const;

/** The global parameters that name its items. */
export const BlessingItem = { STONE: 821, EXP: 823 } as const;
