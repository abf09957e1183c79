import { ChatType } from '../chat/ChatCmd.ts';

export const ChlgBookCmd = { MSG_DATA: '7.24', REQ_CHA: '7.25', MSG_RECORD: '7.26', REQ_SUP: '7.27' } as const;

/** What `REQ_CHA` asks for. The prize for being in time comes with the victory, so nobody asks for it. */
export const ChlgBookType = { REQ_CHA: 1, REQ_RWD: 2, REQ_SUP: 3, REQ_RECORD: 4 } as const;

/** The results of both requests come under `REQ_CHA`. */
export const ChlgBookCode = {
  NO_SUCH_BOSS: 1,
  PASSED: 2,
  NOT_YET: 4,
  FIGHTING: 5,
  HELPERS_FULL: 6,
  HELPS_USED: 7,
  HELPED_ALREADY: 8,
  NO_TEAM: 9,
  OTHER: 10,
  TOO_SOON: 11,
  HELPED: 12,
  ASKED: 13,
  NO_HELP_NEEDED: 14,
  ASKER_AWAY: 15,
} as const;

/** Global parameters. */
export const ChlgBookParameter = { HELPERS: 831, HELPS_A_DAY: 832 } as const;

/** Where help may be asked for. */
export const HELP_CHANNELS: readonly number[] = [ChatType.WORLD, ChatType.GUILD, ChatType.CS, ChatType.PF];
