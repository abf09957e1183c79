export const HeroExpdCmd = {
  UPDATE_INFO: '2.29',
  REQ_MOVE: '2.30',
  REQ_GOTO_NEXT_LEV: '2.31',
  REQ_SHOP_ITEMS: '2.32',
  UPDATE_SHOP_ITEMS: '2.32',
  UPDATE_HEROS: '2.33',
  REQ_UPDATE_INFO: '2.34',
  REQ_BUY_ITEM: '2.35',
  REQ_STAGE_INFO: '2.36',
  INFO_STAGE: '2.36',
  /** Refuses any request but the reset, with an `ExpdCode`. */
  REFUSAL: '2.37',
  REQ_SWEEP: '2.38',
  REQ_GET_BUFF: '2.39',
  UPDATE_BUFF: '2.40',
  REQ_TAVERN_INFO: '2.41',
  UPDATE_TAVERN: '2.41',
  REQ_USE_RELIVE_ITEM: '2.54',
  REQ_HEROEXPD_RESET: '2.57',
  REQ_SEL_LEV: '2.118',
} as const;

export const ExpdCode = {
  STAGE_UNFINISHED: 0,
  CHOSEN_ALREADY: 1,
  OUT_OF_REACH: 2,
  TOO_LITTLE: 3,
  NOBODY_FALLEN: 4,
  NO_LINE_UP: 5,
  FIGHTING: 6,
  NO_SUCH_STAGE: 7,
  ALL_CLEARED: 10,
  FLOOR_UNFINISHED: 11,
} as const;

export const ExpdResetCode = { DONE: 0, NONE_LEFT: 1, NOT_BEGUN: 3, NOT_ENDED: 4 } as const;

/** Whose heroes an `UPDATE_HEROS` lists. */
export const HeroListType = { HERO_EXPD: 0, ENDLESS_PRAC: 1, CAMP_PRAC: 2 } as const;

/** The global parameters of the expedition. */
export const ExpdParam = {
  LEAST_LEVEL: 144,
  REVIVE_ITEM: 145,
  /** The percent of more tokens during the expedition's contest. */
  CONTEST_BONUS: 332,
  CLEARS_TO_SKIP: 885,
  SWEEP_VIP: 888,
  /** How often the difficulty below must have been chosen, for the second to the fourth. */
  CHOICES: [812, 813, 966],
} as const;

export const SWEEP_ITEM = 207000;
export const EXPD_TOKEN = 701020;
