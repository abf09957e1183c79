/**
 * Message ids of the daily dungeons, and their result codes from 0 up.
 */
export const DailyInsCmd = { MSG_INFO: '7.17', REQ_CHLG: '7.18' } as const;

export const DailyInsCode = {
  DONE: 0,
  NOT_OPEN: 1,
  NO_SUCH_DUNGEON: 2,
  NO_ENTRIES: 3,
  NO_DIAMONDS: 4,
  FIGHTING: 5,
  LEVEL_TOO_LOW: 6,
  POWER_TOO_LOW: 7,
} as const;
