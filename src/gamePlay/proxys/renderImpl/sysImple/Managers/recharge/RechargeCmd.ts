export const RechargeCmd = {
  /** Which top-ups were bought before. */
  FIRST_LOG: '2.14',
  BUY_PACK: '4.54',
  DISCOUNTS: '4.58',
  TOTAL_CHANGED: 'updateChargeTotal',
  TODAY_CHANGED: 'updateChargeToday',
} as const;

/** The results of buying a pack. */
export const BuyCode = {
  SUCCESS: 0,
  WRONG_MONEY_TYPE: 1,
  NOT_ENOUGH: 2,
  BAG_FULL: 3,
  LIMIT_REACHED: 4,
  NOT_ON_SALE: 5,
  NO_SUCH_PACK: 7,
  NO_TEST_MONEY: 11,
} as const;

/** The tabs of the recharge frame, by their tags. */
export const RechargeTab = {
  LIMIT_SHOP: 0,
  MATERIAL: 1,
  SP_MALL: 2,
  VIP: 3,
  FUND: 4,
  CUS_GROWTH_GIFT: 5,
  RECHARGE: 6,
} as const;
