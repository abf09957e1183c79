import { frames } from '../display/frames.ts';
import type { Point } from '../display/Rect.ts';
import type { Sprite } from '../display/Sprite.ts';
import { clock } from '../time/clocks.ts';
import { newestOf } from './newestOf.ts';
import { Windows } from './Windows.ts';

/** For so long something has to have been on the screen before a finger can mean it, in ms. */
const READING = 300;
/** What comes so soon after a tap was expected: who knows his way taps on in it at once, where his finger wasn't yet. */
const PROMPT = 300;
/** How far from its last place a finger comes down that stays where it is, in units of the stage. */
export const BESIDE = 40;

/** One that has come down. */
export interface Finger extends Readonly<Point> {
  target: Sprite;
  /** When it did, on the frame clock: we may hear of it much later. */
  time: number;
}

/**
 * Tells whether the player can have meant what he hits. On a weak phone or a slow line that often comes beneath his finger when
 * it is on its way already, or when it has come down.
 *
 * It reckons by frames, since he sees nothing before it is drawn: all that ends in "In" here is the frame with which something
 * has happened.
 */
export class Glance {
  private readonly windows = new Windows();
  /** Up to here he has read everything. */
  private readIn = 0;
  private last?: Finger;
  /** The list in which he has tapped. */
  private list?: Sprite;
  /** The first frame that shows what his last tap has done. */
  private answeredIn = 0;
  /** What he has hit last was no longer there; 0 as long as it is. */
  private lastLeftIn = 0;
  /** Tell whether something is still to come that his last tap has asked for, and that a target has to wait for. */
  private awaited: ((target: Sprite) => boolean)[] = [];

  /** He has looked at the whole screen in peace. */
  rest(): void {
    this.readIn = frames.next;
    // what comes from now on he has yet to read
    frames.drawn(clock.now);
    this.last = this.list = undefined;
    this.awaited = [];
  }

  /** His tap has been heard. */
  note(finger: Finger): void {
    this.last = finger;
    this.list = listOf(finger.target);
    this.answeredIn = frames.next;
    this.lastLeftIn = 0;
    this.awaited = [];
  }

  /** Something comes that his last tap has asked for, beside whatever else does. */
  expect(isComing: (target: Sprite) => boolean): void {
    this.awaited.push(isComing);
  }

  /** Whether he has read what he hits. */
  hasRead(finger: Finger): boolean {
    const { last } = this;
    const { target, time } = finger;
    const stays = last !== undefined && Math.hypot(finger.x - last.x, finger.y - last.y) <= BESIDE;
    if (stays && this.awaited.some((isComing) => isComing(target))) return false;
    const leftIn = stays && last.target !== target ? this.whenLastLeft() : 0;
    const readingTime = readingTimeOf(target);
    const isRead = (frame: number) =>
      frame <= this.readIn || time - frames.timeOf(frame) >= Math.max(READING, readingTime);
    const newIn = Math.max(newestOf(target), this.windows.baredIn(target, finger, isRead), leftIn);
    if (isRead(newIn)) return true;
    const since = frames.timeOf(newIn);
    // what he hasn't read he can only have expected: not beneath a finger that stays, nor in a list whose rows have moved up
    if (stays || this.list?.contains(target) || readingTime || !last || time < since) return false;
    // on a weak phone even the very next frame may come late, such as that in which the window has gone that he has closed
    return newIn <= this.answeredIn || since - last.time <= PROMPT;
  }

  /** With each frame, before it is drawn. */
  update(root: Sprite): void {
    this.windows.update(root);
    this.whenLastLeft();
  }

  /** On a weak phone two taps may be heard within a frame, so this is asked in between, too. */
  private whenLastLeft(): number {
    const { last } = this;
    if (last && !this.lastLeftIn && !(last.target.seen && last.target.hits(last.x, last.y)))
      this.lastLeftIn = frames.next;
    return this.lastLeftIn;
  }
}

function listOf(target: Sprite): Sprite | undefined {
  for (let one = target.parent; one; one = one.parent) if ('array' in one) return one;
  return undefined;
}

function readingTimeOf(target: Sprite): number {
  let time = 0;
  for (let one: Sprite | null = target; one; one = one.parent) time = Math.max(time, one.readingTime);
  return time;
}
