/** What is asked and said of the things in the bag. */
export const BagCmd = {
  /** Opens boxes from which one thing may be chosen. */
  REQ_CHOOSE: '3.39',
  REQ_MELT: '3.30',
  REQ_MELT_EQUIP: '3.147',
  REQ_SELL_ITEM: '3.105',
  RET_MELT: '3.31',
  /** The heaps that a sale has used up. */
  MSG_MELT_RESULT: '3.40',
  REQ_FRAG_COM: '3.50',
  RET_FRAG_COMP: '3.44',
  RET_BAG_OPERATION: '3.20',
} as const;

export const ComposeCode = { DONE: 0, NO_PIECES: 1, NO_RECIPE: 2, TOO_FEW: 3, HEROES_FULL: 4, TOO_POOR: 11 } as const;
export const ChooseCode = { DONE: 0, BAG_FULL: 1, TOO_FEW: 2, WRONG: 3, HEROES_FULL: 4 } as const;
export const MeltCode = { DONE: 0, BAG_FULL: 1, NOT_FOUND: 3 } as const;
export const UseCode = { EXPIRED: 21, HEROES_FULL: 22 } as const;
