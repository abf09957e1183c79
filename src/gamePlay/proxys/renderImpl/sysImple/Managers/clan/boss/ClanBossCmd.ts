/**
 * Names the message ids that the guild boss code exchanges.
 */
export const ClanBossCmd = {
  MSG_INFO: '6.45',
  REQ_CHLG: '6.46',
  REQ_ADD_BUFF: '6.58',
  REQ_DMG_RANK: '6.80',
  RET_DMG_RANK: '6.84',
  REQ_BUY_TIME: '6.85',
} as const;
