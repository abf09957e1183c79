/**
 * Holds the message ids, operation numbers and result codes for grimoires. Request and answer
 * share '3.167', while GRIMOIRES_BAG_REFRESH is sent by GrimoiresManager itself once its bag is
 * rebuilt.
 */
export const GrimoiresCmd = {
  MSG_GRIMOIRES_BAG: '3.166',
  REQ_GRIMOIRES_OPERATE: '3.167',
  RET_GRIMOIRES_OPERATE: '3.167',

  GRIMOIRES_OPERATE_LVUP: 0,
  GRIMOIRES_OPERATE_RESET: 1,
  /** Without a grimoire it empties the slot. */
  GRIMOIRES_OPERATE_EQUIP: 2,

  GRIMOIRES_BAG_REFRESH: 'updataGrimoiresBag',
} as const;

export const GrimoiresCode = {
  DONE: 0,
  NO_SUCH_HERO: 1,
  NO_SUCH_BOOK: 2,
  AT_THE_TOP: 3,
  FAILED: 4,
  COPIES_SHORT: 5,
  NO_SUCH_SLOT: 6,
  SLOT_CLOSED: 7,
  WRONG_KIND: 8,
  ALREADY_WORN: 9,
  LEVELLED: 10,
} as const;
