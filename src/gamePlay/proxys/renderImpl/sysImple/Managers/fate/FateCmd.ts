/**
 * Holds the numbers by which fates are discussed with the server: message ids, actions and result
 * codes for divining, wearing, devouring, starring and fusing, along with the keys of global
 * parameters. There is no logic here, and as const lets the types keep the exact values.
 */
export const DivineCmd = { REQ_DIVINATE: '3.65', RET_DIVINATE: '3.66', MSG_BAG_INFO: '3.67' } as const;

export const DivineAct = { DIVINE: 0, GET_LUCK: 1, GET_BACK: 2, SELL: 3, CRAZY: 4, TEN: 5 } as const;

export const DivineCode = {
  CLIMBED: 0,
  STAYED: 1,
  LUCKY: 2,
  TOO_POOR: 4,
  WRONG_RUNG: 5,
  CLOSED: 6,
  FAILED: 7,
  BAG_FULL: 8,
  NO_LUCK_LEFT: 11,
  SUPER_DONE: 13,
} as const;

export const FateCmd = {
  MSG_BAG_INFO: '3.68',
  /** The result of wearing, taking off and devouring. */
  RET_FATE_ERROR: '3.69',
  REQ_TAKE_ON_FATE: '3.70',
  REQ_TAKE_OFF_FATE: '3.71',
  REQ_DEVOUR_FATE: '3.72',
  REQ_UP_STAR: '3.74',
} as const;

export const FateCode = {
  DONE: 0,
  CLOSED: 1,
  NO_SUCH_FATE: 2,
  NOTHING_CHOSEN: 3,
  INEDIBLE: 4,
  AT_THE_TOP: 5,
  BAG_FULL: 6,
  WEAR_FAILED: 9,
  TAKE_OFF_FAILED: 10,
  ITSELF: 11,
  NO_SUCH_HERO: 15,
  UNWEARABLE: 16,
  SLOT_CLOSED: 17,
  SAME_TYPE: 18,
  CLASH: 19,
} as const;

/**
 * Success is 1 and failure 0, as in FuseCode, whereas FateCode has success at 0; a code means
 * nothing without its table.
 */
export const FateStarCode = {
  FAILED: 0,
  DONE: 1,
  NO_SUCH_FATE: 2,
  COPIES_SHORT: 3,
  AT_THE_TOP: 4,
  HAS_NO_STARS: 5,
  LEVEL_TOO_LOW: 6,
  COPY_STARRED: 8,
} as const;

/**
 * Request and answer share one id.
 */
export const FateFuseCmd = { REQ_FATE_FUSE: '3.75', RET_FATE_FUSE: '3.75' } as const;

export const FuseCode = {
  FAILED: 0,
  DONE: 1,
  NO_SUCH_FATE: 2,
  ITEMS_SHORT: 3,
  NO_RECIPE: 4,
  WORN: 5,
  STARS_SHORT: 6,
  CLOSED: 7,
} as const;

/** Global parameters. */
export const FateParam = {
  CAPACITY: 80,
  LUCK_VIP: 345,
  /** What each divination adds of the currency of the fates' shop. */
  POINTS: 458,
  SUPER_VIP: 867,
  SUPER_DAY: 868,
  FUSE_STAR: 974,
  FUSE_VIP: 975,
} as const;
