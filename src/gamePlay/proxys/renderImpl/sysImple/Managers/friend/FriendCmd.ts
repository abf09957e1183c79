export const FriendCmd = {
  REQ_RELATION_LIST: '10.1',
  UPDATE_RELATION_LIST: '10.2',
  /** With the type FRIEND it applies, with BLOCKED it blocks, with APPLICANT it accepts. */
  REQ_ADD_RELATION: '10.3',
  REQ_GIVE_GIFT: '10.4',
  REQ_GET_GIFT: '10.5',
  INFO_GIFT_LOG: '10.7',
  INFO_ADD_RELATION: '10.8',
  INFO_DEL_RELATION: '10.9',
  RET_SEARCH: '10.10',
  REQ_SEARCH_AND_ADD: '10.12',
  REQ_DEL_RELATION: '10.23',
  INFO_FRIEND_OL: '10.27',
  REQ_REFRESH_REC: '10.28',
  UPDATE_REC_LIST: '10.29',
  REQ_ADD_FROM_REC: '10.30',
  REQ_ALLDISPOSE: '10.32',
  REQ_FIGHT: '29.21',
  RET_FIGHT: '29.22',
  MSG_FIGHT: '29.23',
  /** The server tells how requests about relations and gifts went under this one number, */
  RESULT: '10.3',
  /** but for an application that is on its way. */
  APPLIED: '10.30',
} as const;

/** The lists of people. GIFT are those whose gift of today waits. */
export const RelationType = { FRIEND: 0, BLOCKED: 1, APPLICANT: 2, GIFT: 3, RECENT: 4 } as const;

export const FriendEvent = {
  ONLINE: 1,
  OFFLINE: 2,
  ADD: 3,
  LOST: 4,
  BLOCKED: 5,
  DIS_BLOCKED: 6,
  OFF_VERIFY: 7,
  NAME_CHANGED: 8,
} as const;

/** What is done with all applications at once. */
export const Verdict = { ACCEPT: 1, REFUSE: 2 } as const;

/** The global parameters that say how many: friends, blocked, applications, and gifts a day. */
export const FriendLimit = { FRIENDS: 29, BLOCKED: 30, APPLICANTS: 31, GIVE: 32, COLLECT: 34 } as const;
