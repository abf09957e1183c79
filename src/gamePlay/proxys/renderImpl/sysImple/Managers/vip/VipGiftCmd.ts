export const VipGiftCmd = {
  /** What the large month card adds each day. */
  CLAIM_CARD_PRIZE: '13.29',
  BUY_GIFT: '13.30',
  GIFT_LOG: '13.31',
} as const;

/** The results of buying a gift. */
export const VipGiftCode = { FAILED: 0, BOUGHT: 1, BAG_FULL: 2, NO_SUCH_GIFT: 3, LEVEL: 5, DIAMONDS: 6 } as const;
