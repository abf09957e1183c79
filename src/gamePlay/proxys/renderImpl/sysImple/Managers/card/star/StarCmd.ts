/** What `CardCmd.REQ_UPSTAR` asks for: the next star, or the leap from five to nine. */
export const ConvertType = { ONE: 0, FIVE2NINE: 1 } as const;

/** The results of star-ups and of star tasks. */
export const StarCode = {
  NO_SUCH_HERO: 1,
  CANNOT_RISE: 2,
  TOO_FEW: 3,
  IN_TEAM: 4,
  ITEMS_SHORT: 5,
  UNFIT: 8,
  TWICE: 9,
  ITSELF: 10,
  RISEN: 11,
  NO_SUCH_TASK: 12,
  TASK_WAS_DONE: 13,
  TASK_DONE: 15,
  TRANSFORMING: 19,
  IN_CRYSTAL: 20,
  LOCKED: 21,
  CRYSTAL_TOO_LOW: 28,
  IN_VALHALLA: 29,
  HAS_TASKS: 30,
  HAS_JEWEL: 31,
  TOP_SPIRIT: 33,
  SPIRIT_RISEN: 35,
  HAS_SPIRIT: 36,
  ALL_RISEN: 37,
} as const;
