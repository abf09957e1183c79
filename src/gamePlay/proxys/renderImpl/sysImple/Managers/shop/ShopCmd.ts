export const ShopCmd = {
  REQ_SHOP_LOG: '4.50',
  MSG_SHOP_LOG: '4.51',
  REQ_RESET: '4.52',
  RET_RESET: '4.52',
  REQ_BUY_ITEM: '4.53',
  RET_BUY_ITEM: '4.53',
  REQ_BUY_AUTOSHOP: '4.56',
  RET_BUY_AUTOSHOP: '4.57',
} as const;

/** Events name further shops in their own rows. */
export const ShopID = {
  /** The mystery shop. */
  MYTH: 1,
  ITEM: 2,
  CARD: 3,
  EXPD: 4,
  ARENA: 5,
  SKILL: 6,
  FUN_TOWER: 7,
  FUN_ARENA: 8,
  FATE: 9,
  WISH: 11,
  CLAN: 12,
  ENDLESS_PRACTICE: 13,
  TURNTABLE: 14,
  LIMIT_SHOP: 15,
  DRAGON_VEIN: 20,
  COLLECTION: 21,
  WECHAT_SHARE: 23,
  GEM_INS: 28,
  EMENG_TOWER: 29,
  STARRY_SKY_TREASURE: 30,
  CS_ARENA: 31,
  DUAN_COMPETITION: 33,
  ABYSM: 34,
} as const;

/** How a shop gets new goods: never, by hand for an item or a currency, or by itself. */
export const ShopRefreshType = { NONE: 0, ITEM: 1, COIN: 2, DAY: 3, WEEK: 4, MONTH: 5 } as const;

/** The progress in a game mode that goods may ask for. */
export const ShopGate = { TOWER: 1, ARENA_WINS: 2, ENDLESS: 4, GEM_STARS: 7, EMENG_TOWER: 8 } as const;
export type ShopGate = (typeof ShopGate)[keyof typeof ShopGate];

export const AutoBuyOpt = { ONCE: 1, TEN_TIMES: 2, CHOOSE: 3 } as const;

export const BuyResult = {
  SUCCESS: 0,
  FAILED: 1,
  TOO_MANY: 2,
  NOT_ALLOWED: 3,
  TOO_EARLY: 4,
  NOT_ENOUGH: 5,
  SOLD_OUT: 6,
  ARENA_TOO_LOW: 9,
  ENDLESS_TOO_LOW: 10,
  FLOOR_TOO_LOW: 11,
  TOO_FEW_STARS: 15,
} as const;

export const RefreshResult = { SUCCESS: 0, FAILED: 1, NOT_ALLOWED: 2, USED_UP: 3, NOT_ENOUGH: 4 } as const;
export const AutoBuyResult = { SUCCESS: 0, USED_UP: 1, NOT_ENOUGH: 2, FAILED: 3 } as const;
