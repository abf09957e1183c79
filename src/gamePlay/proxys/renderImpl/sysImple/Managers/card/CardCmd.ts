import type { Id } from '#game/kyr/netconnection/Id';
import type { Card } from './cardBase/Card.ts';

export const CardCmd = {
  MSG_BAG_INFO: '3.45',
  MSG_CARD_UPDATE: '3.46',
  MSG_DEL_CARD: '3.21',
  REQ_BUY_BAG: '3.36',
  RET_BUY_BAG: '3.37',
  REQ_UPGRADE: '3.32',
  RET_UPGRADE: '3.32',
  MSG_CARD_AWAKE: '3.24',
  REQ_CARD_AWAKE: '3.25',
  REQ_STAR_TASK: '3.55',
  REQ_UPSTAR: '3.56',
  REQ_ALLUP: '3.57',
  REQ_BACK: '3.79',
  REQ_CARD_OPER: '3.122',
  /** Which heroes are locked. */
  MSG_EXTRA_INFO: '3.123',
  REQ_CARD_REBORN: '3.129',
  REQ_CARD_RECOVERY: '3.130',
  REQ_CARD_BACK: '3.131',
  REQ_CARD_RESOLVE: '3.187',
  REQ_TRAIN: '3.213',
  MSG_ALL_TRAIN: '3.214',
  MSG_TRAIN: '3.215',
  MSG_FASHION: '2.62',
  REQ_ACT_FASHION: '2.63',
  RET_ACT_FASHION: '2.64',
  REQ_TAKE_FASHION: '2.65',
  RET_TAKE_FASHION: '2.66',
  REQ_TAKE_OFF_FASHION: '2.67',
  RET_TAKE_OFF_FASHION: '2.68',
  UPDATE_PORT_BORDER: '2.69',
  REQ_UP_FASHION: '2.122',
  RET_UP_FASHION: '2.123',
  /** The server's own figures for a hero, to be held against ours in the log. */
  MSG_ABILITY: '7.6',

  CARD_REFRESH: 'cardrefresh',
  BAG_REFRESH: 'bagRefresh',
  FORMAT_REFRESH: 'formatrefresh',
  VAL_REFRESH: 'valrefresh',
} as const;

/** What `REQ_CARD_OPER` can do with a hero. */
export const CardOper = { LOCK: 0, UNLOCK: 1, SHARE: 2 } as const;

/** The results of `REQ_CARD_OPER`. */
export const CardOperCode = { DONE: 0, NO_SUCH_HERO: 1, IS_LOCKED: 2, IS_NOT_LOCKED: 3, FAILED: 7 } as const;

/** The results of `REQ_BUY_BAG`. */
export const BuyBagCode = { BOUGHT: 0, TOO_POOR: 1, CHANGED_BY_VIP: 4 } as const;

/** The results of `REQ_UPGRADE`; the first two are successes. */
export const UpgradeCode = {
  LEVELLED: 0,
  ADVANCED: 1,
  NO_SUCH_HERO: 2,
  TOO_POOR: 3,
  ITEMS_SHORT: 4,
  TOP_LEVEL: 5,
  TOP_GRADE: 6,
  LEVEL_TOO_LOW: 7,
  ADVANCE_FIRST: 8,
  IN_CRYSTAL: 9,
} as const;

/** The results of `REQ_CARD_REBORN`. */
export const RebornCode = { DONE: 0, FAILED: 1, NO_SUCH_HERO: 2, NONE_LEFT: 4 } as const;

/** What `REQ_TRAIN` asks for. */
export const TrainOper = { QUERY: 0, TRAIN: 1, BREAK_THROUGH: 2, KEEP: 3, REVERT: 4 } as const;

/** The codes in the answer to `REQ_TRAIN`; the first five are successes. */
export const TrainCode = {
  TOLD: 0,
  TRAINED: 2,
  BROKEN_THROUGH: 9,
  KEPT: 11,
  REVERTED: 13,
  FAILED: 1,
  NO_SUCH_HERO: 3,
  ITEMS_SHORT: 4,
  NO_SUCH_ITEM: 5,
  BREAK_ITEMS_SHORT: 6,
  TOP_STAGE: 7,
  LEVEL_TOO_LOW: 8,
  NOTHING_TO_KEEP: 12,
  NOTHING_TO_REVERT: 14,
  CHOOSE_FIRST: 15,
} as const;

declare module '#gamePlay/proxys/renderImpl/sysImple/notices' {
  interface Calls {
    /** A hero has a new record, was locked or unlocked, or wears something else. */
    [CardCmd.CARD_REFRESH]: { onlyid: Id };
    /** With a hero after each change to it, and before that with "add" if it is new. Without, any may have come or gone. */
    [CardCmd.BAG_REFRESH]: Card | { type: 'add'; card: Card } | undefined;
    [CardCmd.FORMAT_REFRESH]: undefined;
    [CardCmd.VAL_REFRESH]: undefined;
  }
}
