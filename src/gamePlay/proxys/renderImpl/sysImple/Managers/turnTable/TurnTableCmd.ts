export const TurnTableCmd = {
  MSG_TABLE: '2.42',
  MSG_CHANGE: '2.43',
  REQ_MSG: '2.44',
  RET_MSG: '2.45',
  MSG_SCORE: '2.46',
  MSG_RECORD: '2.50',

  // what `REQ_MSG` asks for, and its parameter
  /** 1 if it is paid for. */
  REQ_REFRESH: 0,
  /** A place in `SPINS`. */
  REQ_LOTTERY1: 1,
  /** The spins at which it is due. */
  REQ_REWARD: 2,
  /** A place in the pool of prizes to choose from. */
  REQ_SET: 3,
} as const;

/** The wheels have the numbers of their tabs. The third has no tab, only a red dot. */
export const Wheel = { NORMAL: 0, HIGH: 1, RUNES: 2 } as const;

/** How many spins can be asked for at once. */
export const SPINS: readonly number[] = [1, 10, 100];

/** The codes of `RET_MSG`. */
export const TurnTableCode = {
  DONE: 0,
  FAILED: 1,
  NO_SUCH_WHEEL: 2,
  NOT_FREE: 3,
  TOO_POOR: 4,
  CHOOSE_FIRST: 5,
  VIP_TOO_LOW: 6,
  ITEMS_SHORT: 7,
  CLAIMED_BEFORE: 8,
  TOO_FEW_SPINS: 9,
  NO_SUCH_PRIZE: 10,
} as const;
