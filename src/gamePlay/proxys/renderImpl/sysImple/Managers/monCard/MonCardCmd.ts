export const MonCardCmd = { CLAIM: '13.20', INFO: '13.21' } as const;

export const MonCardCode = { CLAIMED: 1, NOT_ACTIVE: 2, CLAIMED_TODAY: 3, NO_SUCH_CARD: 4, BAG_FULL: 5 } as const;

export const SMALL_CARD = 1;
/** The one that funds ask for, and to which VIP levels add. */
export const LARGE_CARD = 2;
