export const TreasureCmd = { REQ_TREASURE_SUMMON: '13.95' } as const;

/**
 * Success is 1 here, while 0 is an error.
 */
export const TreasureCode = {
  ER_UNKNOW: 0,
  ER_SUCC: 1,
  ER_NOCOUNT: 2,
  ER_GIFT: 3,
  ER_NODIAMOND: 4,
  ER_FULL: 5,
} as const;
