export const SacredAniCmd = { REQ_OPER: '14.1', RET_OPER: '14.1', UPDATE_INFO: '14.2' } as const;

/** What `REQ_OPER` asks for. */
export const BeastOper = { WORSHIP: 0, GRADE_UP: 1 } as const;

/** The results of `REQ_OPER`; the first two are successes. */
export const BeastCode = {
  WORSHIPPED: 6,
  GRADED_UP: 7,
  CLOSED: 1,
  NO_SUCH_CAMP: 2,
  AT_THE_TOP: 3,
  ITEMS_SHORT: 4,
  TOO_POOR: 5,
  LEVEL_TOO_LOW: 8,
  NO_SUCH_HERO: 9,
  HERO_TWICE: 10,
  HERO_HELD: 11,
  STAND_INS_SHORT: 12,
  WRONG_HEROES: 13,
  FAILED: 17,
} as const;
