export const EmengTowerCmd = {
  RET_EMENGTOWER_INFO: '16.36',
  REQ_EMENGTOWER_FORMAT: '16.37',
  REQ_EMENGTOWER_FIGHT: '16.38',
  RET_EMENGTOWER_CHA: '16.39',
  /** A call: other heroes may stand in the saved teams. */
  TEAMS_REFRESH: 'nightmareTeams',
} as const;

declare module '#gamePlay/proxys/renderImpl/sysImple/notices' {
  interface Calls {
    [EmengTowerCmd.TEAMS_REFRESH]: undefined;
  }
}

/** What `REQ_EMENGTOWER_FIGHT` asks for. */
export const EmengQuery = { FIGHT: 0, SWEEP: 1, CLAIM: 2 } as const;

export const EmengFormatCode = { EMPTY_TEAM: 1, WRONG: 2 } as const;
export const EmengCode = { AT_TOP: 1, TOO_FEW_TEAMS: 2, NOT_CLEARED: 3, NO_SWEEPS: 4, NOT_CLAIMABLE: 5 } as const;

/** The global parameter of the sweeps a day. */
export const GP_SWEEPS = 965;
