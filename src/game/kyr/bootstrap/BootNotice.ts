export const BootNotice = {
  PRE_LOADING: 'preLoading',
  MAP_LOADING: 'mapLoading',
  SHOW_PROGRESS: 'showProgress',
  SHOW_PROGRESS_PIC: 'showProgressPic',
  RES_VER_OK: 'resVerOk',
} as const;

/** The body of "showProgress": how far a door of the loading is open, and which door it is. */
export interface Progress {
  /** From 0 to 1. */
  progress: number;
  desc: string;
  curDoor: number;
  maxDoor: number;
}
