export const CardLibraCmd = {
  /** All kinds of heroes that the player has ever had. */
  LOG: '3.127',
  /** The reward for a first find, or all of them; asked for and answered. */
  PRIZE: '3.128',
} as const;

export const PrizeCode = { CLAIMED: 0, NOT_COLLECTED: 1, CLAIMED_BEFORE: 2 } as const;
