/**
 * Message ids of the chieftain: the player's request and the sync.
 */
export const ClanLeaderCmd = { REQ_OPERATE: '6.128', MSG_INFO: '6.129' } as const;
