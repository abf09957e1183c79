import { around, common, type Rect } from '../display/Rect.ts';
import type { Sprite } from '../display/Sprite.ts';

/** What stands so near above or below a button says what that does, such as its price. */
const NEAR = 48;

/** The frame with which a target has come, or whatever it lies in. */
export const cameIn = (target: Sprite): number => latestOf(target, 'newIn');

/** The frame with which the last window has gone that lay over it. */
export const baredIn = (target: Sprite): number => latestOf(target, 'baredIn');

function latestOf(target: Sprite, what: 'newIn' | 'slidIn' | 'baredIn'): number {
  let frame = 0;
  for (let one: Sprite | null = target; one; one = one.parent) frame = Math.max(frame, one[what]);
  return frame;
}

/** The frame with which the last of all that makes a target what it is has come. */
export function newestOf(target: Sprite): number {
  const { x, y, width, height } = around(target, target.area);
  const place = { x, y: y - NEAR, width, height: height + 2 * NEAR };
  // its own words, and those about it: a price may stand in the same row, or in one above it
  const stoodIn = Math.max(cameIn(target), latestOf(target, 'slidIn'));
  let frame = Math.max(newestWord(target.children, place, stoodIn), lastGoneFrom(target));
  for (let one = target, i = 0; i < 2 && one.parent; one = one.parent, i++) {
    frame = newestWord(
      one.parent.children.filter((other) => other !== one),
      place,
      frame,
    );
  }
  return frame;
}

/**
 * The newest frame with which something there has begun to say what it says, if that is newer than this one. Words also come
 * with a box in which they have always stood.
 */
function newestWord(nodes: readonly Sprite[], place: Rect, frame: number, boxIn = 0): number {
  let newest = frame;
  for (const one of nodes) {
    if (!one.visible) continue;
    const cameIn = Math.max(boxIn, one.newIn);
    const saidIn = one.speaks ? Math.max(one.saidIn, cameIn) : one.saidIn;
    if (saidIn > newest && overlap(around(one, one.area), place)) newest = saidIn;
    // other buttons and the rows of a list speak for themselves
    if (!one.has('tap') && !('array' in one)) newest = newestWord(one.children, place, newest, cameIn);
  }
  return newest;
}

/** The frame with which words have last gone from it, such as those on what is given besides, or for nothing. */
function lastGoneFrom(target: Sprite): number {
  let last = 0;
  for (const one of target.children) {
    if (one.visible) last = Math.max(last, lastGoneFrom(one));
    else if (one.leftIn > last && spoke(one, one.leftIn)) last = one.leftIn;
  }
  return last;
}

/** Whether there were words in what has gone. They may have been taken from it with the same frame. */
const spoke = (node: Sprite, leftIn: number): boolean =>
  node.speaks ||
  node.saidIn >= leftIn ||
  node.children.some((one) => (one.visible || one.leftIn >= leftIn) && spoke(one, leftIn));

function overlap(one: Rect, other: Rect): boolean {
  const { width, height } = common(one, other);
  return width > 0 && height > 0;
}
