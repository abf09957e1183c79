import type { Sprite } from '#engine';

/** What is being dragged, for whatever it may be dropped on. */
export const DragType = {
  FORMATMODELBOX: 0,
  curTarget: null as Sprite | null,
  /** Its kind; -1 while nothing is dragged. */
  curType: -1,
};
