// The words of battle reports and of the skills' looks. The server writes its reports in the same ones.

export const CombatConst = {
  /** Places on a side: 0 to 2 in front, 6 to 8 at the back. */
  TROOPS_NUM: 9,
  /** How long a plain walk takes, in ms. */
  MOVE_TIME: 160,
  /** How far before somebody one stands to strike him. */
  STRIKING: 240,
  /** Relics of a side. They take turns, one a round. */
  RELIC_NUM: 3,
} as const;

export const Side = { LEFT: 0, RIGHT: 1 } as const;

/** The global parameter with the rage at which somebody is furious. */
export const GP_MAX_RAGE = 954;

/** What an object of a report is. */
export const CombatCardType = { HERO: 1, COPY: 2, MONSTER: 3, PET: 4, GRID: 5, GODWEAPON: 6, SUMMON: 7 } as const;

/** What an entry of an object's `feature` names. */
export const FeatureKind = { MODEL: 0, SKIN: 3, MONSTER: 4 } as const;

/** What a detail of a round tells. */
export const ActionType = { NONE: 0, SKILL: 1, STATUS: 2, ADD_CRET: 3, DEL_CRET: 4, MOVE_CRET: 5 } as const;

/** The `changeType` of a status. */
export const BuffUpdateType = { ADD: 1, DELETE: 2, UPDATE: 3, MERGE: 4, ROUND_CHANGE: 5 } as const;

/** The `changeType` of a skill: why it is cast out of turn. */
export const CastType = { NORMAL: 0, COMBO: 1, AFTER_CRIT: 5, AFTER_KILL: 9, PURSUIT: 10 } as const;

/** The `roundStep` of a detail. */
export const SkillActType = { PRE_ROUND: 1, NORMAL: 2, AFTER_ROUND: 3, RISING: 3, AFTER_DEATH: 4 } as const;

/** How a result came about. */
export const ResolveEffType = {
  NORMAL: 0,
  /** It takes the hit for `prottmpid`. */
  SHARE_PAIN: 1,
  SOUL_LINK: 2,
  DOG: 3,
  REFLECT_DMG: 21,
  BUFF_ONLY: 31,
  LEECH: 41,
  KILL_REG: 51,
  REVIVE: 61,
  /** Its puppet takes the hit for `prottmpid`. */
  SHARE_PAIN_PUPPET: 71,
  SPLASH: 81,
} as const;

/** Where a skill aims: `ROW` runs from the front to the back, `COL` is one of the three ranks. */
export const AoeType = { SINGLE: 0, ROW: 1, COL: 2, TOTAL_FRONT: 3, TOTAL_CENTER: 4 } as const;

/** How a caster gets to his target: at once, during a motion, or by vanishing at its end. */
export const MoveType = { NORMAL: 0, MOTION: 1, MOMENT_MOTION: 2 } as const;

/** Where an effect plays. */
export const LayerType = { UNDER_MODEL: 0, ON_MODEL_FOOT: 1, ON_MODEL_HEAD: 2, ABOVE_ALL: 3, FURY_MASK: 4 } as const;

/** The battles of the campaign. */
export const CombatType = { NORMAL: 0, QUICK: 1, ELITE: 2, ROUND: 3, STEP: 4, NOOB: 5 } as const;

/** The effects behind the titles of a victory and of a defeat. */
export const OutcomeEff = { WON: 1028, LOST: 1029 } as const;

/** The effects that belong to a kind of result, whichever skill it comes of. */
export const ResultEff = {
  SAVED: 900010,
  DOG: 104207,
  SOUL_LINK: 105209,
  PUPPET: 910059,
  PUPPET_BREAKS: 910060,
} as const;
