/**
 * Holds the numbers that the auction's code shares with the server. The request for the guild's
 * log and its answer have the same number, 6.138, so the number alone doesn't tell them apart.
 */
export const MarketCmd = {
  RET_MARKET_INFO: '6.132',
  REQ_MARKET_PRICE: '6.133',
  RET_MARKET_RET: '6.134',
  RET_MARKET_NOTICE: '6.137',
  REQ_CLAN_MARKET_LOG: '6.138',
  RET_CLAN_MARKET_LOG: '6.138',
  REQ_OPENORCLOSE: '2.161',
} as const;

export const MarketStatus = { CLOSE: 0, READY: 1, OPENIN_CLAN: 2, OPENIN_ALLSERVER: 3, WAIT: 4, FINISH: 5 } as const;

/** In which auction somebody was outbid. */
export const AuctionType = { CLAN: 1, CROSS: 2 } as const;

export const PlayerPage = { AUCTION: 0 } as const;

/**
 * Acceptance is 0, so a code must be compared, not tested for being truthy.
 */
export const OfferCode = {
  ACCEPTED: 0,
  NO_SUCH_LOT: 1,
  NO_GUILD: 2,
  WRONG_STATUS: 3,
  OVER: 4,
  OTHER_GUILD: 5,
  ALREADY_AHEAD: 6,
  OUTDATED: 7,
  TOO_POOR: 8,
  TOO_HIGH: 9,
  SOLD: 10,
} as const;
