export const LimitShopCmd = { RET_LIMITSHOP_SYNC: '2.58', REQ_LIMITSHOP_BUY: '2.59' } as const;

/** For how long the limit of a pack holds. */
export const LimitShopType = { DAY: 1, WEEK: 2, MONTH: 3 } as const;

export const LimitShopCode = { CLAIMED: 0, NO_SUCH_PACK: 1, VIP_TOO_LOW: 2, LIMIT_REACHED: 3, NOT_PAID: 4 } as const;
