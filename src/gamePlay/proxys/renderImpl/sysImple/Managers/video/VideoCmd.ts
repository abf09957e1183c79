/** The commands of the replay hall. */
export const VideoCmd = {
  REQ_OPER: '2.70',
  MSG_VIDEO: '2.71',
  RET_REPLAY: '2.72',
  RET_OPER: '2.73',
  MSG_LIKE: '2.74',
} as const;

/** What `REQ_OPER` asks for. */
export const VideoOperType = {
  REQ_INFO: 0,
  REQ_REPLAY: 1,
  REQ_LIKE: 2,
  REQ_SHARE: 3,
  REQ_COLLECT: 4,
  REQ_CANCEL: 5,
  REQ_MY: 6,
  REQ_MYCEL: 7,
} as const;

/** Which list a `MSG_VIDEO` is. */
export const VideoList = { ALL: 0, BY_TYPE: 1, MINE: 2, COLLECTED: 3 } as const;

export const VideoCode = {
  NO_RECORD: 1,
  FAILED: 2,
  NO_LIKES: 3,
  TOO_SOON: 4,
  FULL: 5,
  COLLECTED: 6,
  NOT_COLLECTED: 7,
  LIKED: 8,
} as const;

/** Global parameters: how many records one may collect, and like in a day, and the seconds between two shares. */
export const VideoLimit = { COLLECT: 295, LIKE: 296, SHARE: 608 } as const;

/** The kinds of records. Each is the `combatType` of its battles in "mydb_fightins_tbl". */
export const FightType = {
  HOT: -1,
  ARENA: 2,
  STARRYSKY: 7,
  CLAN_BATTLE: 8,
  CHAPION: 9,
  CHLG_BOOK: 10,
  FIGHT: 18,
  DRAGON_VEIN: 20,
  CS_CHAPION: 27,
  CS_ARENA: 28,
  /** Those that may also be shared across servers. */
  CSSULT: [] as readonly number[],
} as const;

/** Who has asked for a replay: the player is led back there. `STATUS` only shows the statistics. */
export const OperType = {
  STATUS: 0,
  VIDEO: 1,
  CHAT: 2,
  STARRYSKY: 3,
  CHLG_BOOK: 4,
  CHAPIONSHIP: 5,
  ARENA: 6,
  DRAGON_VEIN: 7,
  CS_CHAPION: 8,
  TEAM_ARENA: 9,
  CLAN_WAR: 10,
  SUMMIT: 11,
  CLAN_WAR_PLUNDER: 12,
  CS_ARENA: 13,
  DUAN_COMPETITON: 14,
  LADDER: 15,
} as const;

/** In a briefing the three relics stand at the places before the heroes'. */
export const FIRST_RELIC_POS = -3;
