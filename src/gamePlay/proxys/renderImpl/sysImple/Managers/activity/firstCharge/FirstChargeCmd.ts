/**
 * Names the message ids of the first charge and its daily counterpart.
 */
export const FirstChargeCmd = { INFO: '13.78', CLAIM: '13.79', DAILY_INFO: '13.43', CLAIM_DAILY: '13.44' } as const;
