export const CollectionCmd = { MSG_SYNC: '2.175', REQ_OPERATE: '2.176', RET_OPERATE: '2.176' } as const;

export const Operate = { UPSTAR: 0, WISHUPLV: 1, WISH: 2, WISH_REWARD: 3, OPEN_UI: 4 } as const;

export const MuseumCode = {
  DONE: 0,
  ITEMS_SHORT: 1,
  AT_TOP: 2,
  NO_SUCH: 3,
  LEVEL_RAISED: 5,
  LEVEL_UNREACHED: 6,
  LEVEL_AT_TOP: 7,
  PLACED: 9,
  NO_LATTICE: 10,
  LATTICE_BUSY: 11,
  NO_TRIBUTE: 12,
  WRONG_TRIBUTE: 13,
  CLAIMED: 15,
  NOTHING_TO_CLAIM: 16,
  NOT_ENDED: 17,
} as const;

/** What a collectible may add to the idle hunt. */
export const CollectionSpecialType = { GOLD: 1, EXP: 2 } as const;

/** The global parameter with the number of lattices. */
export const LATTICES_PARAM = 891;
