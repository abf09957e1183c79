export const OrderCmd = {
  MSG_ORDER_INFO: '9.14',
  REQ_REFRESH_INFO: '9.15',
  REQ_SEND: '9.16',
  REQ_GET_PRIZE: '9.17',
  REQ_FINISH: '9.18',
  /** Answers every request of the board, with an `OrderCode`. */
  RET_ERROR: '9.15',
  /** The choice by quality, which that by reward has replaced. */
  REQ_AUTO: '9.48',
  RET_AUTO: '9.48',
  REQ_AUTO_IDS: '9.49',
} as const;

export const OrderCode = {
  DONE: 0,
  NOT_OPEN: 1,
  NO_DIAMONDS: 2,
  NO_ITEM: 3,
  NO_FREE_REFRESH: 4,
  NO_ENERGY: 5,
  SQUAD_UNFIT: 6,
  NO_SUCH_ORDER: 7,
  ALREADY_SENT: 8,
  SENT: 10,
  NOT_FINISHED: 11,
  NOT_SENT: 12,
  ALREADY_FINISHED: 13,
  QUALITIES_SET: 14,
  NO_SUCH_QUALITY: 15,
  TOO_FEW_HEROES: 16,
  NO_SUCH_KIND: 17,
  REWARDS_SET: 18,
} as const;

export const OrderType = { WHITE: 0, GREEN: 1, BLUE: 2, PURPLE: 3, ORANGE: 4, RED: 5 } as const;

/** What a refresh is paid with. */
export const Refresh = { FREE: 0, DIAMONDS: 1, ITEM: 2 } as const;

/** The global parameters of the board. */
export const OrderParam = {
  FREE_REFRESHES: 267,
  REFRESH_PRICE: 268,
  REFRESH_ITEM: 269,
  /** The percent of energy that is saved during the bounty contest. */
  CONTEST_DISCOUNT: 331,
  HURRY_BASE: 342,
  HURRY_STEP: 343,
  HURRY_PER_STEP: 344,
  /** The quality from which a refresh asks first. */
  PRECIOUS: 824,
} as const;
