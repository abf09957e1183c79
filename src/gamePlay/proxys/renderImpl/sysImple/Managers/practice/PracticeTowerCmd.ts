export const PracticeTowerCmd = {
  REQ_INFO: '16.24',
  RET_INFO_UI: '16.25',
  REDPOINT_INFO: '16.26',
  RET_CHA: '16.27',
  MSG_RANK_INFO: '16.28',
  RET_FIGHT_INFO: '16.30',
  MSG_VIDOE_SELF: '16.31',
  MSG_FLOOR_INFO: '16.32',
  RET_TIME_BUY: '16.33',
  RET_WIPE: '16.34',
  RET_PRACTICE_TOWER_RWD_GET: '16.35',
  RET_RWD_GET: '13.98',
  /** A call: the highest floor of the trial tower or of the nightmare tower is another one. */
  CLIMBED: 'towerClimbed',
} as const;

declare module '#gamePlay/proxys/renderImpl/sysImple/notices' {
  interface Calls {
    [PracticeTowerCmd.CLIMBED]: undefined;
  }
}

/** What `REQ_INFO` asks for. */
export const PracticeType = {
  PRACTICE_UI: 0,
  PRACTICE_CHA_REQ: 1,
  FLOOR_INFO: 2,
  RET_BUY_TIME: 3,
  REQ_WIPE: 4,
  REQ_RWD: 5,
} as const;

/** In every answer of the towers. */
export const DONE = 0;

export const InfoCode = { NOT_OPEN: 2, OTHER: 10 } as const;
export const ChaCode = { NOT_OPEN: 1, TOO_HIGH: 2, AT_TOP: 3, BUSY: 4, NO_ATTEMPTS: 5, NO_TEAM: 6, OTHER: 10 } as const;
export const BuyCode = { NOT_OPEN: 1, NONE_LEFT: 2, NO_DIAMONDS: 3, OTHER: 5 } as const;
export const WipeCode = { NOT_CLEARED: 1, NO_FLOOR: 2, NO_ATTEMPTS: 3, OTHER: 10 } as const;
export const TargetCode = { NO_TARGET: 1, NOT_REACHED: 2, CLAIMED: 3, OTHER: 10 } as const;

/** What is done with an attempt as soon as it is bought. */
export const FollowUp = { NONE: 0, CHALLENGE: 1, SWEEP: 2 } as const;
