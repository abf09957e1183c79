export const XingguangtiCmd = {
  MSG_INFO: '3.218',
  MSG_BAG: '3.219',
  REQ_UNLOCK: '3.220',
  REQ_EQUIP: '3.221',
  REQ_UP: '3.222',
  /** One page, whatever its name says. */
  UPDATE_BAG_INFO: '3.223',
} as const;

/** The same in the answers of all three requests. */
export const ChartCode = { UNKNOWN: 0, DONE: 1, CLOSED: 2 } as const;

export const UnlockCode = {
  NO_PAGE: 3,
  IS_OPEN: 4,
  NO_SLOT: 5,
  ITEMS_SHORT: 6,
  WRONG_COUNT: 7,
  NO_HERO: 8,
  WRONG_GRADE: 9,
  IN_TEAM: 10,
  LOCKED: 11,
  IN_CRYSTAL: 12,
  TRANSFORMING: 13,
  IN_VALHALLA: 14,
} as const;
export const EquipCode = { NO_PAGE: 3, NO_SLOT: 4, NOT_IN_BAG: 5, UNFIT: 6 } as const;
export const UpgradeCode = { NO_ROW: 3, AT_TOP: 4, NO_PAGE: 5, NO_SLOT: 6, NOT_IN_SLOT: 7, SHORT: 8 } as const;

/** What a message of the bag holds. */
export const BagPart = { ALL: 0, SOME: 1 } as const;
