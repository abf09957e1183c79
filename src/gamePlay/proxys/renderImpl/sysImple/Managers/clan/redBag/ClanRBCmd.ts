/**
 * Gathers the message ids, kinds and result codes of the guild's red packets; the ranking's
 * request and reply share one id, so the id alone does not tell them apart.
 */
export const ClanRBCmd = {
  RET_SEND: '6.117',
  REQ_GET: '6.118',
  RET_GET: '6.119',
  MSG_INFO: '6.120',
  MSG_MY_INFO: '6.121',
  REQ_RANK_LIST: '6.122',
  RET_RANK_LIST: '6.122',
  REQ_WELFARE: '6.125',
} as const;

export const ClanRedBagType = { YB: 1, RECHARGE: 2, WELFARE: 3 } as const;
export const PacketUpdate = { ALL: 0, ONE: 1 } as const;
export const SendCode = {
  SENT: 0,
  NO_GUILD: 1,
  NO_SUCH_PACKET: 2,
  NONE_TODAY: 3,
  OTHER: 4,
  TOO_MANY: 5,
  NONE_IN_HAND: 6,
} as const;
export const GrabCode = { GOT: 0, NO_SUCH_PACKET: 1, EMPTY: 2, EXPIRED: 3, NO_GUILD: 4, OTHER: 5, ALREADY: 6 } as const;

/** A guild holds so many packets at most. */
export const RB_MAX = 200;
