/** The notices of the login. */
export const LoginNotice = {
  KEY: 'LoginLeader',
  /** Starts the login, with the account that the platform knows. */
  RESETLOGIN: 'RestLogin',
  /** Logs the same account in again, after the line was lost. */
  DC_LOGIN: 'DC_Login',
  /** The player is told that only starting over helps. */
  GIVEN_UP: 'loginGivenUp',
  PRE_LOADING_OK: 'preLoadingOK',
  BASE_LOADING_OK: 'baseLoadingOk',
} as const;
