export const AdvCmd = {
  /** How many videos were watched today. */
  UPDATE_INFO: '28.112',
  REQ_COMPLETE_AD: '28.113',
} as const;

/** What a video is watched for, as the server counts them. */
export const AdvType = { GOLD: 1, SUMMON: 2, AFK_RWD: 3, TREASURE_BOX: 4 } as const;
