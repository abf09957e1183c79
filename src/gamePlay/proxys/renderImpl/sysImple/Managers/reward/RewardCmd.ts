/** The commands of the reward tracks. */
export const RewardCmd = {
  /** How all tracks stand. It also answers a claim. */
  MSG_INFO: '13.39',
  REQ_RWD: '13.38',
  REQ_BUY: '13.61',
  REQ_ALL: '13.62',
  Lock_Gift: '13.105',
} as const;

export const ClaimCode = { CLAIMED: 1, BAG_FULL: 2, NO_DATA: 3, NO_SUCH_TRACK: 4, NOT_REACHED: 5, TAKEN: 6 } as const;
export const PointsCode = { NOT_NOW: 1, NOT_ENOUGH: 2, NOT_FOR_SALE: 3, BOUGHT: 4 } as const;
export const LockCode = { FAILED: 0, LOCKED: 1, NO_SUCH_GROUP: 2, NO_SUCH_TRACK: 3 } as const;
