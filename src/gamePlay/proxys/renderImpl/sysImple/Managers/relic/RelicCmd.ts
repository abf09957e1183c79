export const RelicCmd = {
  MSG_RELIC_INFO: '3.27',
  REQ_UP_RELIC: '3.52',
  RET_UP_RELIC: '3.53',

  // what a request asks for
  LEV: 0,
  SKILL: 1,
  REBORN: 2,
  ACTIVE: 3,
  ACTIVE_TYPE: 4,
  ACTIVE_TYPE_LOCK: 5,
  ACTIVE_TYPE_REFINEMENT: 6,

  // the numbers of the bits in the state of a refinement entry
  EM_EMSTATE_ES_NONE: 0,
  EM_EMSTATE_ES_LOCK: 1,
  EM_EMSTATE_ES_PERFECT: 2,
} as const;

export const RelicCode = {
  EC_SUCC: 0,
  EC_NOGW: 1,
  EC_RMAX: 2,
  EC_NORES: 3,
  EC_NOITEM: 4,
  EC_NODATA: 5,
  EC_FUNC: 6,
  EC_NOACGW: 8,
  EC_ETC: 10,
  EC_GOT: 11,
} as const;

/** The global parameters that name the item which opens an entry, and the one that every refinement takes. */
export const RelicParam = { OPENING_ITEM: 1002, REFINING_ITEM: 1003 } as const;

export const RelicTab = { SKILL: 0, LEVEL: 1, STAR: 2, REFINEMENT: 3 } as const;
