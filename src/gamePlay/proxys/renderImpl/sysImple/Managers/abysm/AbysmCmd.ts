export const AbysmCmd = { MSG_DATA: '7.35', REQ_OPER: '7.36' } as const;

/** The one operation of `REQ_OPER`. */
export const DO_FIGHT = 0;

export const AbysmCode = { BUSY: 1, NO_STAGE: 2, NOT_OPEN: 3, LINE_UP: 4, NO_DATA: 5, CLEARED: 6 } as const;
