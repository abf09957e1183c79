export const EleInsCmd = { MSG_INFO: '7.29', REQUEST: '7.30' } as const;

/** What a request asks for: a fight or one sweep; one sweep for diamonds; all sweeps that are left. */
export const EleInsOper = { EV_NONE: 0, EV_FIGHT: 1, EV_BUY: 2, EV_QUICK: 3 } as const;

/** The bits of a floor's state. */
export const BitVal = { BV_FIGHT: 1, BV_REFIGHT: 2 } as const;

export const EleInsCode = { CLOSED_TODAY: 2, NO_ATTEMPTS: 3, NO_DIAMONDS: 4, FIGHTING: 5, TOO_WEAK: 7 } as const;
