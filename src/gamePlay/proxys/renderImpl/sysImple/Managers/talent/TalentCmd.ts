/** Each request is answered under its own number. */
export const TalentCmd = {
  REQ_UP_STAR: '3.194',
  RET_UP_STAR: '3.194',
  REQ_TALENT_ON: '3.195',
  RET_TALENT_ON: '3.195',
  REQ_TALENT_OFF: '3.196',
  RET_TALENT_OFF: '3.196',
  MSG_TALENT: '3.197',
  REQ_UP_LEVEL: '3.198',
  RET_UP_LEVEL: '3.198',
} as const;

/** What all four have in common. */
export const TalentCode = { DONE: 0, FAILED: 1 } as const;
export const LevelUpCode = { STAR_TOO_LOW: 2, AT_THE_TOP: 3, ITEMS_SHORT: 4 } as const;
export const StarUpCode = { AT_THE_TOP: 2, ITEMS_SHORT: 3, TOTAL_TOO_LOW: 4 } as const;
export const WearCode = { NOT_LEARNED: 2, ALREADY_WORN: 3, STAR_TOO_LOW: 4, SPIRIT_TOO_LOW: 5 } as const;
export const TakeOffCode = { NOT_LEARNED: 2, NOT_WORN: 3 } as const;
