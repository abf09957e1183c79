export const GodHoodCmd = {
  MSG_GODHOOD_BAG: '3.160',
  REQ_GODHOOD_UPLEVEL: '3.161',
  REQ_GODHOOD_REMOULD: '3.162',
  REQ_GODHOOD_CHANGE: '3.163',
  MSG_GODHOOD_BAG_DEL: '3.164',
  MSG_GODHOOD_UPDATE: '3.165',
  GODHOOD_BAG_INIT: 'godHoodBagInit',
  GODHOOD_BAG_DEL: 'godHoodBagDelete',
  GODHOOD_UPDATE: 'godHoodBagUpdate',
} as const;

/** After any of these one of the player's godhoods is another one, or somewhere else. */
export const GODHOOD_CALLS = [
  GodHoodCmd.GODHOOD_BAG_INIT,
  GodHoodCmd.GODHOOD_BAG_DEL,
  GodHoodCmd.GODHOOD_UPDATE,
] as const;

/** Roll anew, keep the roll that waits, or drop it. */
export const RemouldStep = { EQ_RADNDOM: 1, EQ_SURE: 2, EQ_CANCEL: 3 } as const;

/** What is rolled. */
export const RemouldPart = { EA_CAMP: 1, EA_JOB: 2, EA_ZHUANSHU1: 3, EA_ZHUANSHU2: 4 } as const;
export type RemouldPart = (typeof RemouldPart)[keyof typeof RemouldPart];

declare module '#gamePlay/proxys/renderImpl/sysImple/notices' {
  interface Calls {
    [GodHoodCmd.GODHOOD_BAG_INIT]: { arr: number[] };
    [GodHoodCmd.GODHOOD_BAG_DEL]: { arr: number[] };
    /** `type` is 1 if any of them is new in the bag. */
    [GodHoodCmd.GODHOOD_UPDATE]: { arr: number[]; type: number };
  }
}
