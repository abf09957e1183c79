export const WishCmd = {
  /** Its results have the codes of `SummonCode`. */
  REQ_SUMMON: '3.203',
  RET_SUMMON: '3.203',
  REQ_TRANS: '3.204',
  RET_TRANS: '3.103',
  /** The transformations whose outcome the player has yet to take or leave. */
  MSG_TRANS: '3.104',
  /** A call: another hero waits for that, or none. */
  TRANS_REFRESH: 'pendingTransformation',
} as const;

declare module '#gamePlay/proxys/renderImpl/sysImple/notices' {
  interface Calls {
    [WishCmd.TRANS_REFRESH]: undefined;
  }
}

export const WishItem = { TOKEN: 207013, SHADE: 207014, FLAME: 701015 } as const;

/** The day of its zone from which the star summon is open to everybody: a global parameter. */
export const STAR_SUMMON_DAY = 982;

/** The wish hall's kind among the transformations. */
export const TRANS_KIND = 0;

export const TransAction = { ROLL: 0, SAVE: 1, CANCEL: 2 } as const;

export const TransCode = {
  DONE: 0,
  NO_SUCH_HERO: 1,
  NO_ITEMS: 3,
  FAILED: 6,
  NOTHING_PENDING: 7,
  LOCKED: 8,
  NO_SUCH_ACTION: 9,
  ALREADY_PENDING: 10,
  IN_TEAM: 11,
  NOT_ELIGIBLE: 12,
  CLOSED: 13,
  OTHER_PENDING: 14,
  IN_CRYSTAL: 15,
  IN_VALHALLA: 17,
} as const;
