/**
 * The message ids, operations and answer codes of the divine pillar. Operations and codes are
 * numbered apart: a reset is sent as 2 but answered as 11.
 */
export const GodCastCmd = { MSG_INFO: '3.224', REQ_OPER: '3.225' } as const;

export const PillarOpt = { FIGHT: 0, SWEEP: 1, RESET: 2 } as const;

export const PillarCode = {
  UNKNOWN: 0,
  WON: 1,
  NO_CHALLENGES: 2,
  HERO_USED: 3,
  FIGHTING: 4,
  NO_TEAM: 5,
  NO_SUCH_STAGE: 7,
  WRONG_FLOOR: 8,
  SWEPT: 9,
  NO_SWEEPS: 10,
  RESET: 11,
  PASSED: 12,
  ALL_PASSED: 13,
  FLOOR_LOCKED: 15,
} as const;

/** The global parameter with the challenges of a day. */
export const CHALLENGES_PARAM = 967;
