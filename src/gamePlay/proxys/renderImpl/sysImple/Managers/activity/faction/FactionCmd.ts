export const FactionCmd = {
  REQ_FACTION_ACT: '13.92',
  RET_FACTION_ACT: '13.92',

  OPT_MATCH: 0,
  OPT_FIGHT: 1,
  OPT_REMATCH: 2,
  OPT_OPENUI: 3,
} as const;

export const FactionCode = {
  MATCHED: 0,
  HAS_RIVAL: 1,
  NO_MATCH: 2,
  TOO_POOR: 3,
  FIGHTS: 5,
  FIGHTING: 6,
  NO_TEAM: 7,
  NO_RIVAL: 8,
} as const;

/** Global parameters. */
export const FactionParameter = {
  ROBOT_MODEL: 139,
  REMATCH: 869,
  REWARDS: 870,
  SECONDS: 873,
  WARNING_DAYS: 899,
} as const;

/** Which of his line-ups a rival fights with. */
export const RivalTeam = { DEFENCE: 1, ATTACK: 2, MAIN: 3 } as const;

/** Stands for the owner of a lent hero when a line-up is saved. */
export const AID_LENDER = 1;
