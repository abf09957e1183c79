export const ValhallaCmd = { MSG_INFO: '2.171', REQ_OPER: '2.172' } as const;

/** What `REQ_OPER` asks for. Each is also the result by which it has succeeded. */
export const ValhallaOper = { REMOVE: 1, SET: 2, OPEN: 3 } as const;

/** Why `REQ_OPER` is refused. */
export const ValhallaCode = {
  CLOSED: 4,
  NO_SUCH_HERO: 5,
  WRONG_CAMP: 7,
  IS_THERE: 8,
  IS_OPEN: 9,
  NOT_THE_NEXT: 10,
  NO_SUCH_CELL: 11,
  ITEMS_SHORT: 12,
  KIND_IS_THERE: 13,
  LOCKED: 14,
  EMPTY: 15,
  ANOTHER_HERO: 16,
} as const;
