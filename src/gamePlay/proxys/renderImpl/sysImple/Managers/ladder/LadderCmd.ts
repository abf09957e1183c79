/** The commands of the ladder across the servers. */
export const LadderCmd = {
  REQ_INFO: '31.20',
  RET_INFO: '31.21',
  RET_CNT: '31.22',
  RET_CHA: '31.23',
  RET_RANK: '31.25',
  RET_RECS: '31.26',
  RET_BUYTIME: '31.30',
  RET_VOTE: '31.31',
  REQ_EMENY_TEAMS: '31.32',
  REQ_ATTACK_TEAMS: '31.33',
  RET_TEAMS: '31.34',
} as const;

/** The `querytype` of `REQ_INFO`. A rival is named in `parm3`, a `RecordType` in `parm1`. */
export const NoticeType = {
  REQ_UI: 0,
  REQ_CHA: 1,
  REQ_RIVAL: 2,
  BUY_TIME: 3,
  REQ_VOTE: 4,
  REQ_AUTO: 5,
  REQ_RANK: 6,
  REQ_RECORD: 7,
} as const;

/** Whose reports: the player's, or those of the top players. They are also the tabs of the list. */
export const RecordType = { MINE: 0, TOP: 1 } as const;

export const InfoCode = { DONE: 0 } as const;
export const ChaCode = {
  DONE: 0,
  RANKS_CHANGED: 2,
  NO_RIVAL: 3,
  NO_CHALLENGES: 4,
  NOT_READY: 5,
  ARENA_RANK: 6,
  NO_TEAMS: 7,
  OTHER: 10,
  QUICK_DONE: 11,
} as const;
export const BuyCode = { DONE: 0, NO_PURCHASES: 1, NO_DIAMONDS: 2, NOT_READY: 3, OTHER: 10 } as const;
export const VoteCode = { DONE: 0, NO_LIKES: 1, NOT_AT_TOP: 2, OTHER: 10 } as const;
