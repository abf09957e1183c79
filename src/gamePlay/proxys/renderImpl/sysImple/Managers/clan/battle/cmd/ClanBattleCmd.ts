export const ClanBattleCmd = {
  REQ_CLAN_WAN_OPT: '31.43',
  RET_TOCENTER: '31.44',
  RET_MAINUI: '31.45',
  RET_CITY_DETAIL: '31.46',
  RET_RECORD_DETAIL: '31.47',
  RET_CITY_GUARD_DETAIL: '31.48',
  REQ_GUARD_FORAMTION: '31.49',
  /** The cities that have changed. */
  RET_CLAN_OPT: '31.51',
  RET_ALL_CARDS: '31.52',
  RET_ALL_COUNTRY_TITLES: '31.53',
  RET_BIDDING_INFO: '31.54',
  RET_CLAN_DETAIL: '31.55',
  RET_PLAYER_TERAMS: '31.56',
  RET_CLAN_ALL_CARDS: '31.57',
  REQ_TRANSPORT: '31.59',
  RET_TRANSPORT_TASKS: '31.60',
  REQ_STATR_TRANSPORT_TASK: '31.61',
  RET_CLAN_TRANSPORT_TASK: '31.62',
  RET_ALL_TRANSPORT_TASKS: '31.63',
  REQ_PLUNDER_TASK: '31.64',
  RET_PLUNDER_RESULT: '31.65',
  RET_TRANSPORT_TASK_RECORD: '31.66',
  RET_PLUNDER_RECORDS: '31.67',
  RET_HERO_BAGS: '31.68',
  RET_BATTLE_TEAMS: '31.69',
} as const;

/** The `etype` of `REQ_CLAN_WAN_OPT`. */
export const CBOptType = {
  ET_UI: 1,
  ET_CHECK: 2,
  ET_GUARD: 3,
  ET_BID: 4,
  ET_ATTACK: 6,
  ET_CITY_RECORD: 7,
  ET_BAG: 8,
  ET_DETAIL: 11,
  ET_CITIES: 12,
  ET_MEMBERS: 13,
  ET_BIDDING: 14,
  ET_CONTRACT: 15,
  ET_FENGHAO: 16,
  ET_ATTACK_TIME: 17,
  ET_BUILD: 18,
  ET_RATTACK: 19,
  ET_CLAN_DISPATCH: 20,
  ET_MARK: 21,
  ET_DISPATCH: 22,
  ET_CANCEL_DISPATCH: 23,
  ET_EMENY: 25,
  ET_TASK: 26,
  ET_TASK_PRIZE: 27,
} as const;

/** The `qtype` of `REQ_TRANSPORT`. */
export const CBTransportOptType = {
  EQT_RETURN: 1,
  EQT_PLUNDER: 2,
  EQT_RETURN_CLAN_TASK: 3,
  EQT_TRANKS_RECORD: 4,
  EQT_PLUNDER_RECORD: 5,
  EQT_REFRESH: 6,
} as const;

/** The results of all requests of the war. */
export const WarCode = {
  DONE: 0,
  CARD: 1,
  LOCKED: 2,
  /** Too few action points. */
  RES_POOL: 3,
  QUERY_MAX: 4,
  NO_CLAN: 5,
  NOT_MEMBER: 6,
  /** His post is too low. */
  POWER: 7,
  NO_CITY: 8,
  /** Not against one's own guild. */
  ERR_CLAN: 9,
  /** Not at this hour. */
  ERR_SEC: 10,
  REPEAT_QUERY: 11,
  TAR_CITY_ERR: 12,
  CLAN_RES: 13,
  ERR_DATA: 14,
  FORMATION_CARD_ERR: 15,
  FORMATION_CARD_NUM: 16,
  TRANS_END: 17,
  TAR_NOT_MEMBER: 18,
  /** He, or his guild, is too new. */
  TIME: 19,
  /** Somebody has bid more than he has seen. */
  OUTBID: 22,
} as const;

/** Global parameters. */
export const WarGp = {
  ACTION_POINTS: 919,
  TRUCE_HOUR: 920,
  DECLARE_HOUR: 921,
  PREPARE_HOUR: 922,
  COMBAT_HOUR: 923,
  BIDS_A_DAY: 924,
  ENTRUSTED_HEROES: 929,
  CONVOY_HOUR: 930,
  CONVOY_SECONDS: 931,
  RAID_SECONDS: 932,
  CONVOY_REFRESH_PRICE: 934,
  RAIDS_A_DAY: 936,
} as const;
