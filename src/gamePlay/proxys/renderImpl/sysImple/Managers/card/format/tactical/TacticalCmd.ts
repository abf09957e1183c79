export const TacticalCmd = {
  MSG_ZHENFA_DATA: '2.78',
  /** The first star unlocks a tactic. */
  REQ_ZHENFA_UPSTAR: '2.79',
  REQ_ZHENFA_UPLEVEL: '2.80',
} as const;
