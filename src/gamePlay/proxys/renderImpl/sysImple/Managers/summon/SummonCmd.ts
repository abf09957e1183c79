export const SummonCmd = {
  REQ_SUMMON: '3.62',
  /** No message: the results of all draws come under this number. */
  RET_SUMMON: '3.63',
  MSG_SUMMON: '3.64',
  REQ_GETLOOPRIZE: '3.81',
  REQ_SETWISHCARD: '3.193',
} as const;

/** The results of a draw, also of one in the wish hall. */
export const SummonCode = {
  DRAWN: 0,
  CLOSED: 1,
  BAG_FULL: 2,
  NO_FRIENDSHIP: 4,
  NO_POINTS: 5,
  NO_DIAMONDS: 6,
  FAILED: 7,
  VIP_TOO_LOW: 8,
  NO_ITEMS: 10,
  NO_SUCH_KIND: 11,
  HEROES_FULL: 12,
  CAP_REACHED: 16,
  PAID_CAP_REACHED: 17,
  OUT_OF_STEP: 19,
} as const;

/** The results of `REQ_GETLOOPRIZE`. */
export const LoopCode = { CLAIMED: 0, NO_SUCH_PRIZE: 1, NOT_CLAIMABLE: 2 } as const;

/** The results of `REQ_SETWISHCARD`. */
export const WishListCode = { SET: 0, WRONG_KIND: 1, TOO_MANY: 2, WRONG_HERO: 3, FAILED: 4 } as const;

/** How a milestone of the loop prizes stands. */
export const PrizeState = { CANNOT: 0, CAN: 1, GOT: 2 } as const;

/** Global parameters. */
export const SummonParam = {
  /** Of each draw of a bulk draw that is paid with currency. */
  BULK_PRICE: 680,
  DRAWS_FOR_WISHES: 803,
  LARGEST_BULK: 805,
  POINTS_LEVEL: 898,
  BULK_VIP: 1012,
} as const;

export const WISH_PLACES = 3;
