export const BootNotice = {
  PRE_LOADING: 'preLoading',
  MAP_LOADING: 'mapLoading',
  SHOW_PROGRESS: 'showProgress',
  SHOW_PROGRESS_PIC: 'showProgressPic',
  RES_VER_OK: 'resVerOk',
} as const;

/** How far a door of the loading is open, from 0 to 1, and which door it is. */
interface Door {
  progress: number;
  curDoor: number;
  maxDoor: number;
}

/** The body of "showProgress". It names no door where nobody can know how much is still to come. */
export type Progress = { desc: string } & (Door | { progress?: undefined });
