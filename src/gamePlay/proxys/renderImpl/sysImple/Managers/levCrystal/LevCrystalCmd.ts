/*
 * Names the messages between client and server about the crystal, and the codes that their results
 * carry. A request and its answer may share one number, as with '3.110', so the constant tells the
 * direction and the value doesn't. `CRYSTAL_REFRESH` has no number: `LevCrystalManager` sends it
 * within the client after each sync.
 */
import type {} from '../../notices.ts';

export const LevCrystalCmd = {
  REQ_CRYSTAL_INFO: '3.110',
  UPDATE_CRYSTAL_INFO: '3.110',
  REQ_BREAK_LEV: '3.111',
  REQ_UPGRADE_LEV: '3.112',
  REQ_OPEN_SLOT: '3.113',
  REQ_ADD_CARD: '3.114',
  REQ_REMOVE_CARD: '3.115',
  REQ_RESET_SLOT_CD: '3.116',
  /** No screen has these four. */
  REQ_UPGRADE_BUFF: '3.117',
  REQ_MAKE_STUFF: '3.118',
  UPDATE_STUFF_INFO: '3.119',
  REQ_GET_STUFF: '3.120',
  /** The result of all of the above. */
  RET_OPER: '3.121',
  REQ_USE_STONE: '3.205',
  RET_USE_STONE: '3.205',
  REQ_LIMIT_LEV: '3.140',
  RET_LIMIT_LEV: '3.140',
  REQ_CRYSTAL_PLAN: '3.141',
  RET_CRYSTAL_PLAN: '3.141',

  CRYSTAL_REFRESH: 'levCrystalRefresh',
} as const;

/**
 * Registers the local call as one without a payload. The computed key works only because `as
 * const` gives the constant a literal type.
 */
declare module '../../notices.ts' {
  interface Calls {
    [LevCrystalCmd.CRYSTAL_REFRESH]: undefined;
  }
}

/** How a slot is opened, or its rest cut short. */
export const PayWith = { COIN: 1, ITEM: 2 } as const;

/** The results of `RET_OPER`. */
export const CrystalCode = {
  DONE: 0,
  CLOSED: 1,
  BROKEN_ALREADY: 2,
  TOO_LOW_TO_BREAK: 3,
  NOT_BROKEN: 4,
  TOP_LEVEL: 5,
  TOO_POOR_TO_RISE: 6,
  ALL_SLOTS_OPEN: 8,
  TOO_POOR_TO_OPEN: 9,
  ITEMS_SHORT_TO_OPEN: 10,
  NO_SUCH_SLOT: 11,
  SLOT_RESTS: 12,
  SLOT_TAKEN: 13,
  IS_TOP: 14,
  IS_PLACED: 15,
  NO_SUCH_HERO: 16,
  SLOT_EMPTY: 17,
  REMOVED: 18,
  PLACED: 19,
  OPENED: 20,
  RISEN: 21,
  BROKEN: 22,
  SLOT_IS_READY: 23,
  TOO_POOR_TO_RESET: 24,
  ITEMS_SHORT_TO_RESET: 25,
  NO_BONUS: 26,
  TOO_MANY_PILLS: 28,
  NO_PILLS: 31,
} as const;

/**
 * `LevCrystalManager` registers its handler for `USED` alone, so a refused stone leaves its count
 * as it was.
 */
export const StoneCode = { USED: 0, FAILED: 1, ALL_USED: 2, NONE_HELD: 3 } as const;

export const LimitCode = { DONE: 0, TOO_LOW: 1, CAPPED: 2, TOP_LEVEL: 3, FAILED: 4, TOO_POOR: 5 } as const;
