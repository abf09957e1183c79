export const CombatCmd = {
  INFO_COMBAT: '7.11',
  REQ_CHLG_RET: '7.12',
  INFO_CHLG_RET: '7.13',
  /** A battle of several teams, one after the other. */
  RET_COMBAT_REPEATED: '7.21',
  REQ_PREVIEWINS: '7.28',

  // the campaign's
  REQ_CHLG_OPER: '7.14',
  RET_CHLG_OPER: '7.15',
  UPDATE_HUNT_INFO: '7.16',
  REQ_RWD_PREVIEW: '7.19',
  RET_RWD_PREVIEW: '7.19',
  REQ_STAGE_AD_RWD: '2.120',
  RET_STAGE_AD_RWD: '2.121',
  UPDATA_HUNT_STAGE: 'updataHuntStage',
} as const;

/** How the question for a battle's result went. */
export const ChlgCode = {
  EC_SUCC: 0,
  EC_NORESULT: 1,
  EC_NODATA: 2,
  EC_ERRTYPE: 3,
  /** Success without a panel. */
  EC_SUCC_NO_UI: 4,
  /** Success; the next stage wants a buff chosen first. */
  EC_SUCC_BUFF: 5,
  EC_OTHERDAY: 6,
  EC_ETC: 10,
} as const;

export const isChlgSuccess = (code: number): boolean =>
  code === ChlgCode.EC_SUCC || code === ChlgCode.EC_SUCC_NO_UI || code === ChlgCode.EC_SUCC_BUFF;
