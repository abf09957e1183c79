/** The commands of the login. */
export const LoginCmd = {
  REQ_PRE_LOGIN: '1.1',
  RET_PRE_LOGIN: '1.2',
  RET_LOGIN: '1.3',
  REQ_RELOGIN: '1.4',
  RET_RELOGIN: '1.5',
  REQ_SELECT_ROLE: '1.6',
  RET_SELECT_ROLE: '1.7',
  UPDATE_TOKEN: '1.8',
  REQ_CREATE_ROLE: '1.9',
  RET_CREATE_ROLE: '1.10',
  UPDATE_ROLE_LIST: '1.13',
  REQ_LOGIN: '1.14',
  TIP_ACCOUNT_FREEZE: '1.15',
  INFO_LOGIN_ELSEWHERE: '1.16',
  INFO_KICKED: '1.25',
  REQ_REPORT: '1.28',
} as const;
