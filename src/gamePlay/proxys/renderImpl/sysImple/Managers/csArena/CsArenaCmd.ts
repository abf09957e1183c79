/** The commands of the arena across the servers. */
export const CsArenaCmd = {
  REQ_OPER: '31.208',
  RET_ARENA_INFO: '31.209',
  RET_ARENE_RANK: '31.210',
  RET_FIGHT: '31.211',
  REQ_ATTACK: '31.212',
  REQ_DEF: '31.213',
  MSG_FORMAT: '31.214',
  MSG_TEAM: '31.215',
  MSG_RECORD: '31.217',
  MSG_RWD: '31.218',
} as const;

/** The `querytype` of `REQ_OPER`. */
export const CsOpt = { UI: 0, RANKLIST: 1, FIGHT: 2, TEAM: 3, RECORD: 4, BOX: 5, ADJUST: 6 } as const;

export const CsFightCode = {
  DONE: 1,
  NOBODY: 4,
  NO_TICKET: 6,
  REST_DAY: 12,
  NO_TEAMS: 16,
} as const;

/** Its global parameters. */
export const CsArenaGp = { FREE: 657, TICKET: 658 } as const;

/** How many heroes each of the three teams holds. */
export const TEAMARR: readonly number[] = [6, 6, 6];

/** From 1 for Monday to 7. Nobody is challenged at the weekend. */
export const isRestDay = (weekday: number): boolean => weekday > 5;
