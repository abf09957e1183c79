export const WechatShareCmd = { INFO: '2.179', OPER: '2.180' } as const;

export const ShareOper = { OP_ADD: 0, OP_GETPRIZE: 1 } as const;

export const ShareCode = { DONE: 0, NO_SUCH_ROW: 1, CLAIMED_ALREADY: 2, TOO_FEW: 3, SILENT: 7 } as const;

/** The kinds of rewards for sharing. Only the first has a page. */
export const WechatShareType = {
  shareDaily: 1,
  shareRegs: 2,
  shareLev30: 3,
  shareLev60: 4,
  shareHB: 5,
  shareRechare: 6,
  shareFriend: 7,
} as const;
