/**
 * Constants for signing in: its two commands, numeric codes, a day's two rewards and their states.
 */
export const SignCmd = { CLAIM: '13.18', INFO: '13.19' } as const;

export const SignCode = {
  CLAIMED: 1,
  NOT_OPEN: 2,
  TOO_FEW_DAYS: 3,
  CLAIMED_BEFORE: 4,
  NO_REWARD: 5,
  BAG_FULL: 6,
} as const;

/** The two rewards of a day. */
export const SignPrize = { FREE: 0, PAID: 1 } as const;

export const SignState = { SHUT: 0, DUE: 1, CLAIMED: 2 } as const;
