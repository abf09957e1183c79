/** What the client and the server say of the things in the bag, whatever they are. */
export const ItemNotice = {
  /** All that is in it. */
  BAG_REFRESH: '3.3',
  BAG_SLOTS_CHANGE: '3.14',
  /** A thing is new, or another one now. */
  ITEM_UPDATE: '3.2',
  ITEM_DELETE: '3.1',
  REQ_ITEM_USE: '2.21',
  /** Uses several of a kind. */
  REQ_BATCH_USE: '3.26',
  /** A thing has been used. */
  RET_ITEM_USE: '3.15',
} as const;
