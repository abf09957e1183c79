export const SetingCmd = {
  REQ_CHANGE_CFG: '2.27',
  MSG_CFG: '2.27',
  REQ_RENAME: '2.55',
  RET_RENAME: '2.56',
  REQ_UPDATE_SUB_MSG: '2.77',
  RET_UPDATE_SUB_MSG: '2.77',
  REQ_GIFT_CODE: '23.1',
  RET_GIFT_CODE: '23.2',
} as const;

export const RenameCode = { DONE: 0, NO_CARD: 3, BANNED: 4, LONG: 5, TAKEN: 6, BAD_SIGNS: 7, FAILED: 9 } as const;
export const GiftCode = { DONE: 0, UNKNOWN: 1, USED: 2, FAILED: 6 } as const;

/** The global parameters that name the card which a new name costs, and the goods that sell it. */
export const RENAME_CARD = 103;
export const RENAME_GOODS = 837;
