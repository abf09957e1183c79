/**
 * The states that GameStage switches between, with a type of the same name for their values.
 */
export const GameStageState = {
  PRELOADING: 'preloading',
  LOGIN: 'login',
  MAPLOADING: 'maploading',
  LOCK: 'lock',
  ALERT: 'alert',
  LOCK_ALERT: 'lockalert',
  NORMAL: 'normal',
  DEBUG_CONSOLE: 'debugConsole',
} as const;
export type GameStageState = (typeof GameStageState)[keyof typeof GameStageState];
