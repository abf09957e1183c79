export const GemCmd = {
  /** Answers each of the requests, with a `GemOper` as its first parameter. */
  RESULT: '3.89',
  MSG_BAG: '3.90',
  REQ_UP: '3.91',
  REQ_ALL_UP: '3.92',
  REQ_WEAR: '3.95',
  REQ_STAR: '3.96',
  REQ_RESET: '3.97',
  REQ_AWK_OPER: '3.98',
} as const;

export const GemOper = {
  UP: 1,
  WEAR: 2,
  ALL_UP: 3,
  STAR: 4,
  RESET: 5,
  AWAKEN: 6,
  FEED: 7,
  AWAKENED_STAR: 8,
  AWAKENED_RESET: 9,
} as const;

/** What `REQ_AWK_OPER` is to do. */
export const AwakenOper = { Awaken: 0, AwakenUpLv: 1, AwakenUpStar: 2, AwakenReset: 3 } as const;

/** From this VIP level on gems awaken before the function opens. */
export const GP_AWAKENING_VIP = 976;

export const GemCode = {
  DONE: 0,
  NO_HERO: 1,
  NO_GEM: 2,
  NO_SUCH_KIND: 3,
  NO_SUCH_TARGET: 4,
  NO_CURRENCY: 5,
  TOO_FEW_GEMS: 6,
  BAG_FULL: 7,
  NO_SOCKET: 8,
  SOCKET_CLOSED: 9,
  TOO_FEW_ITEMS: 10,
  WRONG_SOCKET: 11,
  TOO_MANY_ALIKE: 12,
  TOP_LEVEL: 13,
  TOP_STAR: 14,
  NO_RESET: 15,
  HOLDS_AWAKENED: 16,
  NO_AWAKENING: 18,
  WRONG_MATERIAL: 19,
  IN_CRYSTAL: 20,
  NO_FOOD: 21,
} as const;
