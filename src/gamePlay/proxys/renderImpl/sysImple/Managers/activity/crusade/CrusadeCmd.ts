import { FunID } from '../../funcOpen/FunID.ts';

export const CrusadeCmd = {
  REQ_CRUSADE: '31.149',
  RET_CRUSADE_BOSS: '31.150',
  RET_CRUSADE_MAIN_UI: '31.151',
  RET_CRUSADE_FIGHT: '31.152',
  RET_CRUSADE_REPORT: '31.153',
  REQ_CRUSADE_1: '31.169',
  RET_CRUSADE_BOSS_1: '31.170',
  RET_CRUSADE_MAIN_UI_1: '31.171',
  RET_CRUSADE_FIGHT_1: '31.172',
  RET_CRUSADE_REPORT_1: '31.173',

  OPT_ET_MAIN: 1,
  OPT_ET_BOSS: 2,
  OPT_ET_RECORD: 3,
  OPT_ET_FIGHT: 4,
} as const;

/** The two crusades have the same messages under numbers of their own. */
export const CRUSADE_COMMANDS = {
  [FunID.CRUSADE]: {
    request: CrusadeCmd.REQ_CRUSADE,
    boss: CrusadeCmd.RET_CRUSADE_BOSS,
    main: CrusadeCmd.RET_CRUSADE_MAIN_UI,
    records: CrusadeCmd.RET_CRUSADE_REPORT,
    fight: CrusadeCmd.RET_CRUSADE_FIGHT,
  },
  [FunID.FESTIVAL_CRUSADE]: {
    request: CrusadeCmd.REQ_CRUSADE_1,
    boss: CrusadeCmd.RET_CRUSADE_BOSS_1,
    main: CrusadeCmd.RET_CRUSADE_MAIN_UI_1,
    records: CrusadeCmd.RET_CRUSADE_REPORT_1,
    fight: CrusadeCmd.RET_CRUSADE_FIGHT_1,
  },
} as const;
export type CrusadeId = keyof typeof CRUSADE_COMMANDS;

export const CrusadeCode = { NO_TICKET: 1, NO_TEAM: 2, NO_SUCH_BOSS: 3, FINISHED: 4, SHUT: 5 } as const;

/** The `subType` of its rows. */
export const CrusadeRows = { CRUSADE: 1, TASK: 2, RANK: 3 } as const;

/** One that stands alone, and one that comes with others. */
export const BOSS_TYPES: readonly number[] = [1, 2];
