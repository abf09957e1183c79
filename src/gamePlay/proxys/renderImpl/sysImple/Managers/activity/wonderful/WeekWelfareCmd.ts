/**
 * Holds the message ids, day numbers and result codes of the weekend presents.
 */
export const WeekWelfareCmd = { RET_WEEKWELFARE_INFO: '2.169', REQ_GET_REWARDS: '2.170' } as const;

export const WeekendDay = { NONE: 0, STAURDAY: 1, SUNDAY: 2, MONDAY: 3, MAX: 3 } as const;

export const WeekendCode = { DONE: 0, NOT_TODAY: 1, CLAIMED: 2, NO_SUCH_DAY: 3, NOT_OPEN: 4 } as const;
