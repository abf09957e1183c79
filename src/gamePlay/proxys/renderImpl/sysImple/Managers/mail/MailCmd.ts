/** The commands of the mailbox. */
export const MailCmd = {
  REQ_MAIL_LIST: '8.1',
  RET_MAIL_LIST: '8.2',
  REQ_MAIL_INFO: '8.3',
  MSG_NEW_MAIL: '8.4',
  REQ_GETONE_MAIL: '8.5',
  DEL_ONE_MAIL: '8.6',
  RET_MAIL_INFO: '8.7',
  REQ_GET_ALLMAIL: '8.10',
  DEL_READ_MAIL: '8.22',
  /** The server tells how each of these requests went under this one number. */
  RESULT: '8.24',
} as const;

/** The results that mean success; all others are refusals. */
export const MailCode = { CLAIMED: 12, DELETED: 18 } as const;

/** The global parameter that says how many mails the server keeps. */
export const GP_CAPACITY = 811;
