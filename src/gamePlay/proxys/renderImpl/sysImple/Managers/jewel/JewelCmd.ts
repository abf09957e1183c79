/** Each is answered under its own number. */
export const JewelCmd = {
  REQ_UPSTAR: '3.200',
  RET_UPSTAR: '3.200',
  REQ_UPLEV: '3.201',
  RET_UPLEV: '3.201',
  REQ_RESET: '3.202',
  RET_RESET: '3.202',
} as const;
