export const ActivityCmd = {
  /** Events with their status: all at a login and at midnight, later those that change. */
  RECORDS: '28.200',
  OPERATE: '28.201',
  PACKS_BOUGHT: '28.202',
  PROGRESS: '28.203',
  RECORD: '28.205',
} as const;
