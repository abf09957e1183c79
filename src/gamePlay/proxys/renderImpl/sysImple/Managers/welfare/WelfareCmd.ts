/** The commands of the days with a payment, and of the thousand draws. */
export const WelfareCmd = {
  LEAP_INFO: '13.75',
  LEAP_CLAIM: '13.76',
  QIANCHOU_INFO: '2.186',
  QIANCHOU_CLAIM: '2.187',
} as const;

export const LeapCode = { CLAIMED: 1, NO_SUCH_REWARD: 2, TAKEN: 3, NOT_REACHED: 4 } as const;
export const QianChouCode = { CLAIMED: 0, LOCKED: 1, TAKEN: 2 } as const;

/** The parameters of the thousand draws. */
export const QianChou = { DAYS: 1009, ITEM: 1010, COUNT: 1011 } as const;
