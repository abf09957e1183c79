/**
 * Names the gem dungeon's messages and their codes: the manager sends an operation with `REQ_OPER`
 * and takes its state from `MSG_INFO`.
 */
export const GemInsCmd = { REQ_OPER: '13.15', RET_OPER: '13.16', MSG_INFO: '13.17' } as const;

/** What `REQ_OPER` is to do. */
export const GemInfoType = { FIGHT: 0, WIPE: 1, STARSPRIZE: 2 } as const;

export const GemInsCode = {
  DONE: 0,
  CLAIMED: 1,
  CLOSED: 2,
  NOT_REACHED: 3,
  PERFECT: 4,
  FIGHTING: 6,
  NO_TEAM: 7,
  OTHER: 8,
  ALREADY_CLAIMED: 9,
  TOO_FEW_STARS: 10,
  NO_SWEEPS: 12,
  NOTHING_PERFECT: 13,
} as const;
