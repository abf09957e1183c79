/** The commands of the arena. */
export const ArenaCmd = {
  REQ_ARENA_INFO: '16.6',
  RET_ARENA_INFO: '16.7',
  RET_ARENE_FIGHT: '16.9',
  RET_ARENE_RANK: '16.10',
  RET_FIGHT: '16.12',
  RET_BOX_RWD: '16.17',
  RET_LOG: '16.18',
  RET_WORSHIP: '16.20',
  RET_RECORD: '16.21',
  REQ_RECORD: '16.22',
  RET_RECORD_LOOK: '16.23',
} as const;

/** What `REQ_ARENA_INFO` asks for. */
export const QueryType = {
  REQ_UI_INFO: 0,
  REQ_RANK_INFO: 1,
  REQ_FIGHT: 2,
  REQ_BOX_RWD: 3,
  REQ_LOG: 4,
  REQ_WORSHIP: 5,
  REQ_CHANGE: 6,
} as const;

export const ArenaTabType = { RANK_DAILYRWD: 0, RANK_RWD: 1 } as const;

/** Whose the rows of rewards are, and whose the chests. */
export const ArenaType = { ARENA: 1, CROSS_ARENA: 2 } as const;
export const ArenaBoxType = { ARENA: 1, TEAM_ARENA: 2, CROSS_ARENA: 3 } as const;

/** How a fight went for the one in whose record it stands. */
export const LogResult = { ATTACK_WON: 0, ATTACK_LOST: 1, DEFENCE_WON: 2, DEFENCE_LOST: 3 } as const;

/** Its global parameters. */
export const ArenaGp = {
  FREE: 21,
  TICKET: 22,
  LIKES: 27,
  POWER_RATIO: 134,
  SKIP_FIGHTS: 224,
  SKIP_LEVEL: 492,
  TICKET_GOODS: 836,
} as const;
