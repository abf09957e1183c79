export const ClanTaskCmd = {
  MSG_TASK_INFO: '6.116',
  /** Claims the prize of a level. */
  REQ_GET_RWD: '6.123',
  /** Opens a chest. */
  REQ_CLAN_ACTIVE: '6.126',
  RET_CLAN_ACTIVE: '6.127',
} as const;
