/**
 * Names the element towers' commands, request options, answer codes and parameters. A `REQ_` and
 * its `RET_` share one id, so only the direction tells them apart.
 */
export const RaceTowerCmd = {
  MSG_TOWER_INFO: '3.206',
  REQ_BTALLE_TOWER: '3.207',
  RET_BATTLE_TOWER: '3.207',
  REQ_TOWER_REWARD: '3.208',
  RET_TOWER_REWARD: '3.208',
  REQ_TOWER_RANK: '3.209',
  RET_TOWER_RANK: '3.209',
  REQ_TOWER_WIPE: '3.211',
  RET_TOWER_WIPE: '3.211',
} as const;

export const WipeOpt = { BUY: 1, SWEEP: 2 } as const;

/**
 * `FOUGHT` and `SKIPPED` both mean that the challenge was accepted; the others refuse it.
 */
export const RaceChaCode = { FOUGHT: 0, SKIPPED: 1, OTHER: 2, CLOSED: 3, AT_TOP: 4, USED_UP: 5, NO_TEAM: 6 } as const;
export const RaceTargetCode = { OTHER: 1, NO_TARGET: 2, CLAIMED: 3, NOT_REACHED: 4 } as const;
export const RaceWipeCode = {
  OTHER: 1,
  CLOSED: 2,
  NOT_CLEARED: 3,
  NO_SWEEPS: 4,
  NO_DIAMONDS: 5,
  NO_TOWER: 6,
  NO_PURCHASES: 7,
  FULL: 8,
} as const;

/** The global parameters: sweeps and purchases a day, and the price of one. */
export const RaceGp = { SWEEPS: 864, PURCHASES: 865, PRICE: 866 } as const;
