/**
 * Names the store's two messages and the result codes of a purchase.
 */
export const MaterialstoreCmd = { RET_materialstore_SYNC: '2.173', REQ_materialstore_BUY: '2.174' } as const;

export const MaterialstoreCode = {
  FAILED: 0,
  BOUGHT: 1,
  NOT_ON_SALE: 2,
  NO_SUCH_PACK: 3,
  LIMIT_REACHED: 4,
  NOT_ENOUGH: 5,
} as const;
