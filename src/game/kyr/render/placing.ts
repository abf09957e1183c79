// Where a panel stands that says nothing about its place.
import type { Control, Sprite } from '#engine';
import { HINT_GAP } from './Shield.ts';

/** How high a window's title is, and its button to close it. */
const TITLE = 80;

/** Those that were put in the middle from top to bottom. */
const centred = new WeakSet<Control>();

export function centre(view: Control, layer: Sprite): void {
  const { x, y, left, right, centerX, top, bottom, centerY } = view;
  const free = (...places: (number | undefined)[]) => places.every((place) => place === undefined);
  if (!x && free(left, right, centerX) && view.width < layer.width) view.centerX = 0;
  if (y || !free(top, bottom, centerY) || view.height >= layer.height) return;
  view.centerY = 0;
  centred.add(view);
}

/** Two titles half on each other can't be read: where there is room, a window stands below the title of the one beneath. */
export function clearTitle(view: Control, beneath?: Control): void {
  if (!centred.has(view)) return;
  view.centerY = 0;
  if (!beneath || !centred.has(beneath)) return;
  const layer = view.parent!;
  const topOf = (one: Control) => one.toNode({ x: 0, y: 0 }, layer).y;
  const top = topOf(view);
  const lower = top - topOf(beneath);
  const missing = TITLE - lower;
  const fits = top + view.height + missing + 2 * HINT_GAP <= layer.height;
  if (lower > 0 && missing > 0 && fits) view.centerY = missing;
}
