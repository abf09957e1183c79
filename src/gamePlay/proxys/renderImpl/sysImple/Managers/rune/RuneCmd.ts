import type {} from '../../notices.ts';

export const RuneCmd = {
  MSG_BAG: '3.33',
  CHANGE_BAG: '3.73',
  /** Points for a rune. */
  REQ_FREE: '3.43',
  REQ_COM: '3.83',
  RET_COM: '3.84',
  REQ_REFINE: '3.85',
  REQ_MELT: '3.86',
  REQ_CAST: '3.87',
  /** The result of these three, and the rune that one of them has changed. */
  RET_OPER: '3.88',
  REQ_WEAR: '3.60',
  RET_WEAR: '3.61',
  REQ_DROP: '3.77',
  RET_DROP: '3.78',

  BAG_REFRESH: 'runeBagRefresh',
} as const;

declare module '../../notices.ts' {
  interface Calls {
    [RuneCmd.BAG_REFRESH]: undefined;
  }
}

/** What `REQ_CAST` asks for. */
export const CastOper = { RECAST: 0, SAVE: 1, LUCKY: 2, DISCARD: 3 } as const;

export const WearCode = {
  DONE: 0,
  NO_SUCH_RUNE: 1,
  NO_SUCH_HERO: 2,
  NO_SUCH_SOCKET: 3,
  LEVEL: 4,
  STAR: 5,
  FAILED: 10,
} as const;

export const DropCode = { DONE: 0, NO_SUCH_HERO: 1, NO_SUCH_RUNE: 2, BAG_FULL: 3, FAILED: 10 } as const;

/** The first two have used the runes up. */
export const ComposeCode = {
  DONE: 0,
  IN_VAIN: 6,
  NO_SUCH_RUNE: 1,
  TWICE: 2,
  NO_RECIPE: 3,
  MIXED: 4,
  TOO_POOR: 5,
} as const;

export const RuneOperCode = {
  DONE: 0,
  NO_SUCH_RUNE: 2,
  TOO_POOR: 3,
  ITEMS_SHORT: 4,
  UNSAVED: 5,
  FAILED: 7,
  BAG_FULL: 8,
} as const;
