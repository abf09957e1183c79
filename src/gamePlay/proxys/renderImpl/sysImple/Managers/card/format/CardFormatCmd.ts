export const CardFormatCmd = {
  MSG_FORMAT: '7.1',
  REQ_FORMAT: '7.2',
  /** The result of both ways to save. */
  RET_FORMAT: '7.3',
  REQ_ADVFORMAT: '7.4',
  RET_ADVFORMAT: '7.4',
  MSG_ADVFORMAT: '7.5',
  REQ_DEL_CARD_FROM_ALL_FMT: '7.8',
  REQ_FORMAT_MULTI: '7.20',
  MSG_ABI_CHANGE: '2.60',
} as const;

/** The one code of success, for all of these commands. */
export const SAVED = 0;
