/** The commands of the contest for the mines. Every result comes under `REQ_DRAGON_VEIN`, also that of an attack. */
export const DragonVeinCmd = {
  REQ_DRAGON_VEIN: '31.120',
  RET_MAIN_UI: '31.121',
  RET_VACANT_RESULT: '31.122',
  RET_FIGHT_RECORDS: '31.123',
  RET_THE_EMENYS: '31.124',
  RET_DETAIL: '31.125',
  REQ_COMPETE: '31.126',
  RET_COMPETE: '31.127',
  RET_MY_MINES: '31.128',
  RET_MY_COPY_HEROS: '31.129',
  RET_LOCK_HEROS: '31.130',
  RET_KAITUOZHE: '31.132',
} as const;

/** What `REQ_DRAGON_VEIN` asks for. */
export const DragonVeinQueryType = {
  /** The mines `parm4`. */
  QT_UI: 0,
  /** Free mines of the group `parm1`. */
  QT_VACANT: 1,
  QT_MY: 2,
  /** The records of the `RecordType` `parm1`. */
  QT_COMPETE: 3,
  QT_RANK: 4,
  QT_DETAIL: 5,
  /** The heroes `parm4` bring the buff `parm2` to the mine `parm1`. */
  QT_HERO_BUFF: 6,
  /** The addition `parm2` for the mine `parm1`. */
  QT_ITEM_BUFF: 7,
  QT_KAITUOZHE: 8,
  /** What the pioneer `parm1` has gathered. */
  QT_KAITUOZHE_PRIZE: 9,
  QT_THEEMENYS: 10,
  QT_KAITUOZEH_TEQUAN: 11,
  QT_BOOK: 12,
  QT_BAG: 13,
  /** Forgives the enemy `parm3`. */
  QT_DEL: 14,
} as const;

export const DragonVeinCode = {
  CLOSED: 1,
  FORMATION_NUM: 2,
  ASSIST_QUA: 3,
  ASSIST_JOB: 4,
  GUARD_TURN: 5,
  IS_MINES: 6,
  COMPETE_ING: 7,
  COMPETE_FAIL: 8,
  IS_NOT_MINES: 9,
  FORMATION_ERR: 10,
  ERR_MINE: 11,
  ERR_GODW: 12,
  ERR_ZHENXING: 13,
  ERR_OCCUPY_MAX: 14,
  DEL_SUCC: 15,
  TRUCE: 16,
  HERO_UNFIT: 17,
  HAS_BUFF: 18,
  NOT_ENOUGH: 19,
  NOTHING_GATHERED: 20,
} as const;

/** Heroes who assist an attack, heroes who help to defend, and what is bought for a mine. */
export const DragonVeinBuffType = { ASSIST: 1, HERO: 2, ITEM: 3 } as const;

export const RecordType = { DEFENCE: 1, ATTACK: 2 } as const;

export const Pioneer = { NORMAL: 1, ELITE: 2 } as const;

/** The addition that raises a mine's yield. Its first use in a season is free. */
export const YIELD_ADDITION = 1;

/** Global parameters. Ratios and factors are in ten-thousandths. */
export const MineParam = {
  ACTION_POINTS: 851,
  PLUNDER_RATIO: 852,
  FIRST_HOUR: 853,
  FIRST_CAP: 854,
  FIRST_FACTOR: 855,
  SECOND_HOUR: 856,
  SECOND_CAP: 857,
  SECOND_FACTOR: 858,
  TRUCE_HOUR: 859,
  TRUCE_FACTOR: 861,
  MOST_MINES: 876,
  POINTS_ITEM: 880,
  OVERFLOW_RATE: 881,
  OVERFLOW_CAP: 882,
} as const;
