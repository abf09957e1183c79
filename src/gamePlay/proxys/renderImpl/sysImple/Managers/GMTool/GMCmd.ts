export const GMCmd = {
  /** The commands that this player may give. */
  UPDATE_FUN_LIST: '9.8',
  REQ_CALL_SRV_FUNC: '9.9',
} as const;
