/** What the gifts of the privilege mall allow. Their numbers are apart from those of the VIP levels. */
export const SPType = {
  /** More uses of the free gold exchange, and of the paid ones. */
  FREE_GOLD_CNT: 17,
  PAY_GOLD_CNT: 18,
  /** Bounty orders of these colours. */
  ORDER_ORANGE: 19,
  ORDER_RED: 20,
  FREE_QUICK_HUNT: 21,
  PAY_QUICK_HUNT: 22,
  WISH_FREE_CNT: 23,
  /** Entries into the elemental realm. */
  ELEINS_FREE: 25,
  ELEINS_PAY: 26,
  PRAY_AUTO_EAT: 35,
} as const;

/** The gifts of the mall to which other features lead. */
export const SPGift = { GOLD: 1, QUICK_HUNT: 2, ORDER_ORANGE: 3, ORDER_RED: 4, ELEINS: 6, PRAY: 7 } as const;
