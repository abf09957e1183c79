/** The commands of the arena for teams of three players. */
export const TeamArenaCmd = {
  REQ_TEAMARENA: '31.157',
  RET_TEAMARENA: '31.157',
  RET_MAINUI: '31.158',
  RET_RECOMMEND_HALL: '31.159',
  RET_INVITES: '31.160',
  RET_MATCH_RESULT: '31.161',
  RET_BOTH_TEAMS: '31.162',
  RET_FIGHT_RESULTS: '31.163',
  RET_RECORDS: '31.164',
} as const;

/** The `eqtype` of `REQ_TEAMARENA`. Ids and numbers go in `parm1`, a name in `parm2`. */
export const TeamArenaOptType = {
  EQT_MAINUI: 0,
  /** The hall, with players to team up with. */
  EQT_RECOMMONDS: 1,
  /** The invitations that the player has got. The next two name who sent one. */
  EQT_INVITE: 2,
  EQT_REFUSE: 3,
  EQT_AGREE: 4,
  EQT_SEARCH: 5,
  EQT_MATCH: 6,
  EQT_REMATCH: 7,
  EQT_FIGHT_PREPARE: 8,
  /** The order in which the teams 1 to 3 fight. */
  EQT_FIGHT_RANK: 9,
  EQT_FIGHT_SURE: 10,
  EQT_RECORD: 11,
  EQT_PRIZE: 12,
  EQT_SEND_INVITE: 13,
  EQT_OUTTEAM: 15,
} as const;

/** The results of `REQ_TEAMARENA`. */
export const TeamArenaCode = {
  INVITED: 1,
  NOT_FORMING: 2,
  NO_CHALLENGES: 3,
  MATCHED: 4,
  NOT_STARTER: 6,
  NO_REMATCHES: 7,
  WRONG_STAGE: 8,
  NOT_MATCHED: 9,
  OWN_FULL: 10,
  NO_TEAM: 11,
  MEMBER_TIRED: 12,
  THEIRS_FULL: 13,
  JOINED: 20,
  NOT_THERE: 21,
  NO_INVITATION: 22,
  NO_CHEST: 23,
  HAS_MATES: 24,
} as const;
