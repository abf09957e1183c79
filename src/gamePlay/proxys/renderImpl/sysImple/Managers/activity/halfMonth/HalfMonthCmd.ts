/**
 * Names the claim message, whose request and reply share one id.
 */
export const HalfMonthCmd = { REQ_GET_PRIZE: '13.99', RET_GET_PRIZE: '13.99' } as const;

export const HalfMonthCode = { DONE: 1, NO_SUCH_REWARD: 2, CLAIMED: 3, TOO_EARLY: 4, NOT_BOUGHT: 5 } as const;
