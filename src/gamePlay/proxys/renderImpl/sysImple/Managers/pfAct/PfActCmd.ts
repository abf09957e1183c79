export const PfActCmd = { REQ_OPER: '2.81', UPDATE_INFO: '2.82', REQ_CLEAR_PRIZE: '2.83' } as const;

export const PfActCode = { CLAIMED_ALREADY: 1 } as const;

/** The rows of `mydb_wechat_tbl` that are rewards. */
export const PfRow = {
  CLUB_NEWCOMER: 29,
  CLUB_DAYS: [30, 31, 32, 33, 34],
  CLUB_TASKS: [35, 36, 37],
  FOLLOW: 38,
  DESKTOP: 39,
  FAVOURITE: 40,
} as const;

/** The buttons of the city that the host's offers have. */
export const PfButton = {
  SERVICE: 29,
  GAME_CLUB: 35,
  VIP_SERVICE: 36,
  FOLLOW: 40,
  ADD_DESK: 44,
  ADD_COMMON: 49,
  WXFX: 55,
} as const;
