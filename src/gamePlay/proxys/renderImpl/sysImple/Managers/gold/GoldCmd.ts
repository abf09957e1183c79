export const GoldCmd = { EXCHANGE: '28.41', USES: '28.42' } as const;

export const GoldCode = { DONE: 1, NO_USES: 2, NOT_ENOUGH: 3 } as const;

/** The global parameters that tell when the uses begin anew, in seconds before midnight. */
export const REFRESH_PARAMETERS = [47, 48];
