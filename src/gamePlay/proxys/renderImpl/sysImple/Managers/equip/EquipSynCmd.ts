import type { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';

export const EquipSynCmd = {
  REQ_TAKE_ON: '3.6',
  RET_TAKE_ON: '3.19',
  REQ_TAKE_OFF: '3.7',
  RET_TAKE_OFF: '3.16',
  REQ_TAKE_ALL: '3.17',
  RET_TAKE_ALL: '3.18',
  REQ_MERAGE_EQUIP: '3.100',
  RET_MERAGE_EQUIP: '3.101',
  /** Intensifies, awakens, resets or passes on a normal piece. */
  REQ_INTEN: '3.145',
  REQ_GLORY_EQUIP_OPT: '3.212',
  RET_GLORY_EQUIP_OPT: '3.212',
} as const;

/** The answers to wearing and taking off. */
export const WearCode = {
  DONE: 0,
  NO_ITEM: 1,
  LOW_LEVEL: 7,
  WRONG_SLOT: 8,
  BAG_FULL: 12,
  TAKEN_OFF: 25,
  IN_CRYSTAL: 27,
  NO_HERO: 28,
} as const;

export const MergeCode = { DONE: 0, NO_GOLD: 1, TOO_FEW: 3, WRONG_SLOT: 5, NO_RECIPE: 6, WRONG_COUNT: 7 } as const;

/** What `REQ_INTEN` asks for. */
export const Forging = { ET_QIANGHUA: 1, ET_JUEXING: 2, ET_CHONGSHENG: 3, ET_JICHENG: 4, ET_QIANGHUA_10: 5 } as const;

/** Its results; the first four are successes. */
export const ForgeCode = {
  INTENSIFIED: 4,
  AWAKENED: 5,
  REBORN: 6,
  INHERITED: 7,
  ITEMS_SHORT: 1,
  TOO_POOR: 3,
  CANNOT: 8,
} as const;

/** What `REQ_GLORY_EQUIP_OPT` asks for. */
export const GloryOption = { UPGRADE: 0, STRENGTHEN: 1, GLYPH: 2, REBORN: 3, RESOLVE: 4, INHERIT: 5 } as const;

/** Its results; the first six are successes. */
export const GloryCode = {
  UPGRADED: 1,
  STRENGTHENED: 2,
  INSCRIBED: 3,
  REBORN: 19,
  RESOLVED: 20,
  INHERITED: 21,
  FAILED: 0,
  ITEMS_SHORT: 4,
  NOT_WORN: 5,
  TOP_LEVEL: 10,
  TOP_STRENGTH: 11,
  TOP_INSCRIPTION: 12,
  WRONG_SLOT: 13,
  TOO_EARLY_TO_STRENGTHEN: 14,
  TOO_EARLY_TO_INSCRIBE: 15,
  IN_CRYSTAL: 22,
  NOTHING_TO_UNDO: 23,
  NO_PIECE: 24,
  TOO_EARLY_TO_UPGRADE: 25,
} as const;

/** Why fragments don't become a glory piece. */
export const GloryMakingCode = { TOO_FEW: 101, TOO_POOR: 102, BAG_FULL: 103 } as const;

declare module '#gamePlay/proxys/renderImpl/sysImple/notices' {
  interface Calls {
    /** Pieces in the bag or on heroes have changed. It comes once a frame. */
    [ItemCmd.EQUIP_UPDATE]: undefined;
  }
}
