export const AdventureCmd = {
  REQ_DO_DICE: '13.90',
  RET_DO_DICE: '13.90',
  REQ_DICE_NOTICE: '13.91',
  RET_DICE_NOTICE: '13.91',
} as const;

/** What waits on a square. */
export const Square = {
  NONE: 0,
  FIXED_REWARD: 1,
  BATTLE: 2,
  TREASURECHEST: 3,
  DIAMONDS: 4,
  DICE: 5,
  SHOP: 6,
  STARTINGPOINT: 9,
} as const;

/** What a crazy throw keeps for later, in the order in which it is listed. */
export const STORED: readonly number[] = [Square.SHOP, Square.BATTLE];

export const isBlank = (square: number): boolean => square === Square.NONE || square === Square.STARTINGPOINT;

/** What the player does about an event. */
export const DiceOpt = { END: 0, FIGHT: 1, BUY: 2, ACTIVATE: 3 } as const;

/** The `subType` of its rows. */
export const AdventureRows = { GIFT: 1, TASK: 2, RWD: 3 } as const;

export const ThrowCode = { DONE: 1, NO_DICE: 2, NOT_OPEN: 3 } as const;

export const NoticeCode = {
  DONE: 1,
  NOT_OPEN: 2,
  OTHER_EVENT: 5,
  NO_SUCH_GOODS: 6,
  BOUGHT: 7,
  ACTIVATED: 8,
  NONE_STORED: 9,
  NOT_ACTIVATED: 11,
  NO_TEAM: 12,
  FIGHTING: 13,
  OVER: 14,
  SHOP_NOT_ACTIVATED: 16,
  TOO_POOR: 17,
} as const;
