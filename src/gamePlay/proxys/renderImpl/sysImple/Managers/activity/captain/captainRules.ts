/** The `subType` of its rows. */
export const CaptainRows = { NORMAL_TASK: 1, BIG_PRIZE: 2 } as const;
