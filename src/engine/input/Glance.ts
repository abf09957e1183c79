import { frames } from '../display/frames.ts';
import { around, common, type Point, type Rect } from '../display/Rect.ts';
import type { Sprite } from '../display/Sprite.ts';
import { clock } from '../time/clocks.ts';
import { hitTest, isHit } from './hitTest.ts';

/** For so long something has to have been on the screen before a finger can mean it, in ms. */
const READING = 300;
/** What comes so soon after a tap was expected: who knows his way taps on in it at once, where his finger wasn't yet. */
const PROMPT = 300;
/** How far from its last place a finger comes down that stays where it is, in units of the stage. */
export const BESIDE = 40;
/** What stands so near above or below a button says what that does, such as its price. */
const NEAR = 48;
/** What is higher is no button: one needn't read all that stands on a page to tap it away. */
const HIGHEST = 160;

/** One that has come down. */
export interface Finger extends Readonly<Point> {
  target: Sprite;
  /** When it did, on the frame clock: we may hear of it much later. */
  time: number;
}

/** A window that has stood before others, and has gone or been put behind them. */
interface Former {
  window: Sprite;
  layer: Sprite;
  above: Sprite[];
  goneIn: number;
}

/**
 * Tells whether the player can have meant what he hits. On a weak phone or a slow line that often comes beneath his finger when
 * it is on its way already, or when it has come down.
 */
export class Glance {
  /** The frame up to which he has read everything. */
  private readIn = 0;
  private last?: Finger;
  /** The first frame that shows what his last tap has done. */
  private answeredIn = 0;
  /** The frame with which what he has hit last was no longer there. */
  private lastLeftIn = 0;
  private isComing?: (target: Sprite) => boolean;
  /** What stood on the layers of the stage with the last frame, from back to front. */
  private windows: Sprite[] = [];
  private layers: Sprite[] = [];
  /** Before the frame ends, these are filled with what stands there now. */
  private nextWindows: Sprite[] = [];
  private nextLayers: Sprite[] = [];
  private former: Former[] = [];

  /** He has looked at the whole screen in peace. */
  rest(): void {
    this.readIn = frames.next;
    // what comes from now on he has yet to read
    frames.drawn(clock.now);
    this.last = this.isComing = undefined;
  }

  /** His tap has been heard. */
  note(finger: Finger): void {
    this.last = finger;
    this.answeredIn = frames.next;
    this.lastLeftIn = 0;
    this.isComing = undefined;
  }

  /** Something comes that his last tap has asked for, beside whatever else does. */
  expect(isComing: (target: Sprite) => boolean): void {
    const { isComing: isMoreComing } = this;
    this.isComing = isMoreComing ? (target) => isMoreComing(target) || isComing(target) : isComing;
  }

  /** Whether he has read what he hits. */
  hasRead(finger: Finger): boolean {
    const { last } = this;
    const { target, time } = finger;
    const stays = last !== undefined && Math.hypot(finger.x - last.x, finger.y - last.y) <= BESIDE;
    if (stays && this.isComing?.(target)) return false;
    const newIn = Math.max(
      newestOf(target),
      this.baredIn(finger),
      stays && last.target !== target ? this.whenLastLeft() : 0,
    );
    if (newIn <= this.readIn) return true;
    const since = frames.timeOf(newIn);
    const readingTime = readingTimeOf(target);
    if (time - since >= Math.max(READING, readingTime)) return true;
    if (stays || readingTime || !last || time < since) return false;
    // on a weak phone even the very next frame may come late, such as that in which the window has gone that he has closed
    return newIn <= this.answeredIn || since - last.time <= PROMPT;
  }

  /** With each frame, before it is drawn. */
  update(root: Sprite): void {
    const { windows: before, nextWindows: windows, nextLayers: layers } = this;
    windows.length = layers.length = 0;
    for (const layer of root.inDrawingOrder) {
      if (!layer.visible || layer.mouseEnabled === false) continue;
      for (const window of layer.inDrawingOrder) {
        if (!window.visible || window.mouseEnabled === false) continue;
        windows.push(window);
        layers.push(layer);
      }
    }
    if (windows.length !== before.length || windows.some((one, i) => one !== before[i])) this.noteFormer();
    [this.nextWindows, this.nextLayers, this.windows, this.layers] = [before, this.layers, windows, layers];
    if (this.former.length) this.former = this.former.filter(({ goneIn }) => !frames.isOld(goneIn));
    this.whenLastLeft();
  }

  /** On a weak phone two taps may be heard within a frame. */
  private whenLastLeft(): number {
    const { last } = this;
    if (last && !this.lastLeftIn && !(last.target.seen && last.target.hits(last.x, last.y)))
      this.lastLeftIn = frames.next;
    return this.lastLeftIn;
  }

  /** Those that have gone, or have been put behind what they stood before. */
  private noteFormer(): void {
    const { windows, layers } = this;
    const places = new Map(this.nextWindows.map((window, place) => [window, place]));
    let highest = -1;
    for (const [i, window] of windows.entries()) {
      const place = places.get(window) ?? -1;
      if (place < highest || place < 0) {
        this.former.push({ window, layer: layers[i]!, above: windows.slice(i + 1), goneIn: frames.next });
      }
      highest = Math.max(highest, place);
    }
  }

  /** The frame with which the last window has gone that lay over him. */
  private baredIn({ target, x, y }: Finger): number {
    let frame = 0;
    for (const { window, layer, above, goneIn } of this.former) {
      if (goneIn <= frame || above.some((one) => one.contains(target))) continue;
      const point = window.fromParent(layer.toLocal({ x, y }));
      const covered = window.inDrawingOrder.some((child) => hitTest(child, point.x, point.y));
      if (covered || (window.takesPointer && isHit(window, point))) frame = goneIn;
    }
    return frame;
  }
}

/** The frame with which the last of all that makes a target what it is has come. */
function newestOf(target: Sprite): number {
  let frame = 0;
  for (let one: Sprite | null = target; one; one = one.parent) frame = Math.max(frame, one.newIn);
  const { x, y, width, height } = around(target, target.area);
  if (height > HIGHEST) return frame;
  const place = { x, y: y - NEAR, width, height: height + 2 * NEAR };
  // its own words, and those about it: a price may stand in the same row, or in one above it
  frame = Math.max(newestWord(target.children, place, frame), lastGoneFrom(target));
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
    // what came with the same frame was never there
    else if (one.leftIn > Math.max(last, one.newIn) && spoke(one, one.leftIn)) last = one.leftIn;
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

function readingTimeOf(target: Sprite): number {
  let time = 0;
  for (let one: Sprite | null = target; one; one = one.parent) time = Math.max(time, one.readingTime);
  return time;
}
