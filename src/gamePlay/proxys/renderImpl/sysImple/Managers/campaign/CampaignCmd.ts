/** What `CombatCmd.REQ_CHLG_OPER` asks for. */
export const AdventureOptType = {
  AOT_GETPRIZENOMAL: 0,
  AOT_GETPRIZEQUICK: 1,
  /** The boss of the current stage. */
  AOT_ELITEFIGHT: 2,
  AOT_ENTERROUND: 3,
  AOT_STEPPRIZE: 4,
  AOT_NEWPLAYERPRIZE: 5,
} as const;

/** How it went, as `CombatCmd.RET_CHLG_OPER` says. */
export const AdventureCode = {
  EC_SUCC: 0,
  EC_NOTIMES: 1,
  EC_NOYB: 2,
  EC_NOPRIZE: 3,
  EC_PASSED: 4,
  EC_TIME: 5,
  EC_LEVEL: 6,
  EC_ALREADYIN: 7,
  EC_CANTIN: 8,
  EC_PACK: 9,
  EC_FIGHTERR: 10,
  /** The prize's stage isn't cleared yet. */
  EC_VALUE: 11,
  EC_GOT: 12,
  EC_ETC: 15,
  EC_FORMATION: 16,
} as const;
