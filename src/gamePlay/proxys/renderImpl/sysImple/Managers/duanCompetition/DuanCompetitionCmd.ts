/** The commands of the division matches. */
export const DuanCompetitionCmd = {
  REQ_DUAN_COMPETITION: '2.184',
  RET_DUAN_COMPETITION: '2.184',
  RET_DUAN_COMPETITION_INFO: '2.185',
} as const;

/** What `REQ_DUAN_COMPETITION` asks for, and answers. */
export const DuanCompetitionOptType = {
  MATCH_FIGHT: 0,
  SHOW_MY_BRIEFING: 1,
  SHOW_TOP_BRIEFING: 2,
  SET_FORMATION: 3,
  BUY_MATCH_TIME: 4,
  GET_DIVISION_REWARD: 5,
  DO_FIGHT: 6,
  GET_HONOUR: 7,
} as const;

/** Its `ret`. */
export const DuanCode = {
  BAD_TEAM: 3,
  NO_DIAMONDS: 4,
  NO_MATCHES: 6,
  EMPTY_TEAM: 7,
  NO_PURCHASES: 8,
  NO_DATA: 10,
  NOT_REACHED: 13,
  CLAIMED: 14,
  WRONG_RIVAL: 15,
} as const;

/** What a fight has done besides moving the score. */
export const Special = { NONE: 0, PROMOTED: 1, SERIES_LOST: 2, SERIES_OPENED: 3, DEMOTED: 4 } as const;

/** Global parameters: the matches of a day, the seconds before a fight, the first division that loses points, a match's price. */
export const DuanGp = { MATCHES: 276, COUNTDOWN: 278, FIRST_TO_LOSE: 283, PRICE: 299 } as const;

/** So many are honoured for a season. */
export const MAX_CNT = 6;
