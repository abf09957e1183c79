/** The commands of the rankings and of their achievements. */
export const RankCmd = {
  REQ_RANK_INFO: '16.1',
  RET_RANK_INFO: '16.2',
  REQ_CHARTACH_QUERY: '16.3',
  RET_CHARTACH_SIMPLE: '16.4',
  RET_CHARTACH_PRIZE: '16.5',
  /** The hero behind an entry of a camp's ranking. */
  REQ_DEV_RANK: '16.13',
  RET_DEV_RANK: '16.13',
} as const;

/** What `REQ_CHARTACH_QUERY` asks for. */
export const RankAchOpt = { ECAOT_GETPRIZE: 0, ECAOT_SIMPLEINFO: 1, ECAOT_DETAIL: 2 } as const;

/** How a claim went. */
export const RankAchCode = { SUCC: 0, GOT: 1, CONDITION: 2, ETC: 3, NOTHING: 4 } as const;
