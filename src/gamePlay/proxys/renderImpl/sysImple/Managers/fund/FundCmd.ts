/** The commands of the funds. */
export const FundCmd = { MSG_FUND_INFO: '2.162', REQ_FUND: '2.163' } as const;

export const FundType = { LEVEL: 1, PARCTICE: 2, INDULGENCE: 3, LUXURY: 4, EM_TOWER: 5 } as const;

export const FundCode = {
  CLAIMED: 0,
  NOTHING: 1,
  NO_SUCH_FUND: 2,
  NOT_BOUGHT: 3,
  TOO_LOW: 4,
  TAKEN: 5,
  BAD: 6,
} as const;

/** As the row of a claim: all that are due. */
export const ALL_ROWS = 0;
/** The parameter with the days of a fund that pays daily. */
export const FUND_DAYS = 476;
