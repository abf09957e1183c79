export const LoaderNotice = {
  /** The program of the game itself is there: who has something to create from it does so now. */
  GAME_PLAY_LOADED: 'gamePlayLoaded',
  /** The schemas are there: messages can be sent and read. */
  PRE_LOADING_OK: 'preLoadingOK',
  /** The tables are there: everything can be looked up. */
  BASE_LOADING_OK: 'baseLoadingOk',
} as const;
