export const LoaderNotice = {
  /** The program of the game itself is there: who has something to create from it does so now. */
  GAME_PLAY_LOADED: 'gamePlayLoaded',
  /** The schemas are there: messages can be sent and read. */
  PRE_LOADING_OK: 'preLoadingOK',
  /** The tables are there: everything can be looked up. */
  BASE_LOADING_OK: 'baseLoadingOk',
  /** Asks for the loading once more, from the game's own program on. */
  START_SECOND_LOADING: 'startSecondLoading',
  /** What others can ask of the leader directly. */
  GET_RANDOM_NAME: 'getRandomName',
  BASE_UI_GET: 'baseUIGet',
  GET_ICON_RESOURCE: 'getIcon',
} as const;
