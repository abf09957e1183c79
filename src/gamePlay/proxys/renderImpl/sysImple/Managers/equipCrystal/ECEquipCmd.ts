export const ECEquipCmd = { REQ_ECRYSTAL_USE: '3.139' } as const;

/** The results of `REQ_ECRYSTAL_USE`. */
export const PlanCode = { NOTHING_LENT: 0, NOT_IN_A_SLOT: 1, NOT_LENT: 2, WORN: 3 } as const;
