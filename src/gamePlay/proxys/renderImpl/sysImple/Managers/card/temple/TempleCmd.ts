export const TempleCmd = { MOVE: '3.144', MOVE_PREVIEW: '3.146' } as const;

export const TempleTab = { ALTAR: 0, SACRIFICE: 1, ROLLBACK: 2, TRANSFER: 3 } as const;

export const ERollBackType = { ERBT_NORMAL: 0, ERBT_HIGH: 1 } as const;

/** The global parameter with the item that pays for senior rollbacks. */
export const GP_ROLLBACK_ITEM = 353;

/** The results of `CardCmd.REQ_BACK`. */
export const SacrificeCode = {
  DONE: 1,
  NO_SUCH_HERO: 2,
  IN_TEAM: 4,
  NOT_ALLOWED: 5,
  BAG_FULL: 7,
  IN_CRYSTAL: 9,
  LOCKED: 10,
  TRANSFORMING: 11,
} as const;

/** The results of a rollback and of its preview. */
export const RollbackCode = {
  DONE: 0,
  NO_SUCH_HERO: 2,
  IN_TEAM: 4,
  TOO_POOR: 5,
  BAG_FULL: 7,
  LOCKED: 8,
  IN_CRYSTAL: 9,
  WRONG_STAR: 10,
  TRANSFORMING: 11,
  HEROES_FULL: 12,
  CLOSED: 14,
  IN_VALHALLA: 18,
} as const;

export const MoveCode = {
  DONE: 0,
  NONE_LEFT: 1,
  NO_SUCH_HERO: 2,
  IN_CRYSTAL: 3,
  SAME_HERO: 4,
  STAR_TOO_LOW: 5,
  CANNOT_BE_REBORN: 6,
} as const;

export const MovePreviewCode = { DONE: 0, NO_SUCH_HERO: 1, IN_CRYSTAL: 2 } as const;
