/** The bits of a server's state. */
export const SrvState = { REC: 1, HOT: 2, MAINTAIN: 4, OFF: 8 } as const;
