export const OptionFanPaiCmd = {
  REQ_TURNCARD_CHOOSE: '13.83',
  REQ_TURNCARD_LOTTERY: '13.84',
  REQ_TURNCARD_NEXTROUND: '13.85',
} as const;

export const ChooseCode = { ER_UNKNOW: 0, ER_SUCC: 1, ER_GIFT: 2, ER_SELECT: 3 } as const;

/** With a success come the item, its count and the card. */
export const FlipCode = {
  ER_UNKNOW: 0,
  ER_SUCC_NORMAL: 1,
  ER_SUCC_GRAND: 2,
  ER_GIFT: 3,
  ER_ID: 4,
  ER_GET: 5,
  ER_COST: 6,
} as const;

export const NextRoundCode = { ER_UNKNOW: 0, ER_SUCC: 1, ER_PRIZE: 2 } as const;

/** The `subType` of the event's rows. */
export const FlipRow = { GIFT: 1, TASK: 2 } as const;
