export const DilaoCmd = {
  MSG_DATA: '31.219',
  MSG_REC: '31.220',
  REQ_OPER: '31.221',
  MSG_TAR: '31.222',
  RET_CHA: '31.223',
} as const;

/** What `REQ_OPER` asks for. */
export const DilaoQuery = {
  EQ_MAIN: 1,
  EQ_REC: 2,
  EQ_FIGHT: 3,
  EQ_DETAIL: 4,
  EQ_RELEASE: 5,
  EQ_BUY: 6,
  EQ_REVOLD: 7,
  EQ_GET: 8,
} as const;

export const DilaoCode = {
  NO_ENERGY: 1,
  NO_SLOT: 2,
  NO_TARGET: 3,
  NOT_A_VASSAL: 4,
  NO_PURCHASES: 5,
  NO_DIAMONDS: 6,
  NO_TRIBUTE: 7,
  NO_LORD: 8,
  /** Another one than the player has looked at would have to be beaten. */
  OTHER_RIVAL: 9,
} as const;

/** The global parameters: the energy of a day, the price of one more, and how many can be bought. */
export const DilaoGp = { ENERGY: 992, PRICE: 993, PURCHASES: 994 } as const;
