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

/** The `eqtype` of "31.157". Ids and numbers go in `parm1`, a name in `parm2`. */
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
