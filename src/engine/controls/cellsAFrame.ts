import { clock } from '../time/clocks.ts';

/**
 * To make a cell and to draw it for the first time takes long. So all lists together show about so many new ones in a frame, each
 * its first line at least, and the next frames bring the rest: a window that opens doesn't hold up the game.
 */
const CELLS_A_FRAME = 4;
/** A phone whose frames take longer than this shows more in each, in ms: the rows would come one by one. */
const LONG_FRAME = 33;

/** `inCell` while the cell of a list is being filled, which may hold lists itself. */
export const making = { frame: 0, cells: 0, inCell: false };

/** Counts new cells; gives how many there are in this frame. */
export function countCells(count: number): number {
  if (making.frame !== clock.frame) Object.assign(making, { frame: clock.frame, cells: 0 });
  making.cells += count;
  return making.cells;
}

/** Whether there is room for more of them in this frame. */
export const mayMakeMore = (): boolean => countCells(0) < CELLS_A_FRAME * Math.max(1, clock.delta / LONG_FRAME);
