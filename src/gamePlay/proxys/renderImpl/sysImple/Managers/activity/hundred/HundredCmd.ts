export const HundredCmd = {
  EIGHTEEN_GOODMANNERS: '13.80',
  /** Claims all that is due of a `HundredType`. */
  EIGHTEEN_GOODMANNERS_RECEIVE: '13.81',
  REQ_HERO_RESET: '13.102',
} as const;

export const HundredType = { DRAWS: 1, HEROES: 2 } as const;
