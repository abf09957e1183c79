export const EndlessCmd = {
  /** The results of all its requests. */
  RESULT: '13.3',
  MSG_FIGHTTEAM: '13.4',
  RET_BUFF_LIST: '13.5',
  CHOOSE_BUFF: '13.6',
  /** A wave begins: which one, and with which buff. */
  RET_BUFF: '13.7',
  REQ_CHALLENGE: '13.8',
  REQ_FIRST_RWD: '13.9',
  REQ_ENTER: '13.10',
  /** At a login: a run stands between two waves. */
  MSG_FIGHT_CONTINUE: '13.49',
} as const;

export const EndlessCode = {
  CLOSED: 1,
  NO_LINE_UP: 2,
  ALL_DEAD: 3,
  ALL_CLEARED: 4,
  UNFINISHED: 5,
  NO_BUFF_YET: 6,
  NO_RUN: 7,
  NOT_OFFERED: 10,
  /** The only success. */
  BUFF_CHOSEN: 11,
  CHOSEN_ALREADY: 12,
  NO_CHOICE_HERE: 13,
  NOT_REACHED: 14,
  CLAIMED_ALREADY: 15,
} as const;

/** Waves that are multiples of this global parameter have a reward for the first time. */
export const GP_REWARD_STEP = 838;

/** The trials tell the hit points of a line-up in parts of this. */
export const FULL_HEALTH = 10_000;
