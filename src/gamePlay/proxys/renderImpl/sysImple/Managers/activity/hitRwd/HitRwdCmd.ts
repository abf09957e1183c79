/**
 * Names the message that brings the current offers.
 */
export const HitRwdCmd = { MSG_INFO: '28.204' } as const;
