/** The commands of the packs that grow with a hero's stars. */
export const GrowthGiftCmd = {
  RET_HEROPACKS_INFOS: '2.164',
  REQ_HEROPACKS_PRIZE: '2.165',
  RET_CUS_HEROPACKS_INFOS: '2.166',
  REQ_CUS_HEROPACKS_PRIZE: '2.167',
  REQ_CUS_LOCK: '2.168',
} as const;

export const GrowthCode = { CLAIMED: 0, NO_SUCH_PACK: 1, TOO_FEW_STARS: 2, TAKEN: 3, BAD: 4, OVER: 6 } as const;
export const CusLockCode = { LOCKED: 0, WRONG_HERO: 1, FINAL: 2 } as const;
