/**
 * Names the commands of the peerage and the operations asked for.
 */
export const JueweiCmd = { MSG_INFO: '13.66', REQ_OPER: '13.67' } as const;

export const JueweiOper = { RANK_UP: 1, DAILY_REWARD: 2 } as const;
