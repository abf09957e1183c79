/**
 * Message ids and result codes; request and reply share one id.
 */
export const MostPerfectCmd = {
  REQ_CUSTOM_PRIZE: '13.100',
  RET_CUSTOM_PRIZE: '13.100',

  SELECT_PRIZE: 0,
} as const;

export const MostPerfectCode = { ER_SUCC: 0, ER_NoData: 1, ER_InvalidPrize: 2 } as const;
