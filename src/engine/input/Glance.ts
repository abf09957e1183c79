import { frames } from '../display/frames.ts';
import type { Point } from '../display/Rect.ts';
import type { Sprite } from '../display/Sprite.ts';
import { clock } from '../time/clocks.ts';
import { isMarked, isReachable } from './hitTest.ts';
import { baredIn, cameIn, newestOf } from './newestOf.ts';

/** What comes beneath a finger needs so long until the next tap can be an answer to it, in ms: until then it was on its way. */
const SIGHT = 150;
/** And so long until its price can be read. */
const READING = 300;
/** Who taps on sooner than this goes on with what he does: it is longer than the slowest rhythm of a thumb. */
const PAUSE = 500;
/** Who still taps on after so long has seen that something else is there, and wants that. */
const GOING_ON = 1000;
/** How far from its last place a finger comes down that stays where it is, in units of the stage. */
export const BESIDE = 40;

/**
 * How much a player means a tap. Heavy is what he has read and wants to do, light whatever comes of one more tap of a row that has
 * begun there for something else. What he has chosen lies between: it is no such tap, but he may not have read all about it.
 */
export type Weight = 'light' | 'chosen' | 'heavy';

/** One that has come down. */
export interface Finger extends Readonly<Point> {
  target: Sprite;
  /** When it did, on the frame clock: we may hear of it much later. */
  time: number;
}

/** Taps at one place, without a pause in between. */
interface Row {
  first: Finger;
  last: Finger;
  /** The tap before it was there, too, however long ago. */
  stays: boolean;
  /** The tap before it has hit the same. */
  repeats: boolean;
  /** How many just before it have hit the same, and were heard. */
  heard: number;
  began: number;
  /** Since then all have hit the same. */
  since: number;
  /** Tell whether something is still to come that one of them has asked for. */
  awaited: (() => boolean)[];
  /** When it last was. */
  awaitedUntil: number;
}

/**
 * Tells what the player can have seen when his finger came down. It reckons by frames, since he sees nothing before it is drawn:
 * on a weak phone or a slow line something often comes beneath a finger that is on its way already.
 */
export class Glance {
  /** Up to this frame he has read everything. */
  private readIn = 0;
  private row?: Row;

  /** He has looked at the whole screen in peace. */
  rest(): void {
    this.readIn = frames.next;
    // what comes from now on he has yet to read
    frames.drawn(clock.now);
    this.row = undefined;
  }

  /** It has come down: also one that turns out to be no tap, as when a window comes beneath it, goes on with his row. */
  press(finger: Finger): void {
    this.row = this.rowOf(finger);
  }

  /** How much he means what he taps with the finger that has come down last. Nothing, if he can't have seen that. */
  look(): Weight | undefined {
    const { first, last, stays, repeats, began, since } = this.row!;
    const { target, time } = last;
    const came = this.timeOf(cameIn(target));
    const uncovered = Math.max(came, this.timeOf(baredIn(target)));
    // who taps on the same again has it before him, whatever has come and gone over it
    const seen = repeats ? came : uncovered;
    if (time - seen < (stays ? SIGHT : 0) || (repeats && this.isWaiting)) return undefined;
    const read = this.timeOf(newestOf(target));
    const known = Math.max(read, uncovered);
    if (since === began && began - known >= SIGHT && time - read >= READING) return 'heavy';
    if (began === time) return 'chosen';
    // it has come just before he began, or what he has won lay over it: who stays on it means it all the same
    if (target === first.target) return first.time >= read && time - since >= PAUSE ? 'heavy' : 'light';
    // he goes on tapping where something has come or gone, or can't be tapped any more, and hasn't begun with this
    const isNew = uncovered > began || !isReachable(first.target);
    if (!isNew || (first.target.leadsOut && target.leadsOut)) return 'light';
    return time - Math.max(began, uncovered) < (isMarked(target, 'leadsOn') ? READING : GOING_ON) ? undefined : 'light';
  }

  /** The last tap is heard, as were so many on the same just before it. */
  count(): number {
    return this.row!.heard++;
  }

  /** Whether it was there before he could begin to do something about it. */
  hasSeen(node: Sprite): boolean {
    return clock.now - this.timeOf(cameIn(node)) >= SIGHT;
  }

  private rowOf(finger: Finger): Row {
    const { row } = this;
    const { target, time } = finger;
    const stays = row !== undefined && isNear(row.last, finger);
    const repeats = row?.last.target === target;
    const bared = this.timeOf(baredIn(target));
    const now = { last: finger, stays, repeats };
    // he hasn't paused before he has seen that a window is gone
    if (stays && (!this.hasPaused(row.last.time, time) || time - bared < READING)) {
      return { ...row, ...now, heard: repeats ? row.heard : 0, since: repeats ? row.since : time };
    }
    // who taps away what he has won goes on with what has brought it
    const first = stays && isMarked(target, 'leadsOn') ? row.first : finger;
    return { ...now, heard: 0, first, began: time, since: time, awaited: [], awaitedUntil: 0 };
  }

  private timeOf(frame: number): number {
    return frame <= this.readIn ? Number.NEGATIVE_INFINITY : frames.timeOf(frame);
  }

  /** A window goes: what lies beneath it is known, but no finger that is on its way means it. */
  bare(window: Sprite): void {
    for (let one = window; one.parent; one = one.parent) {
      const beside = one.parent.inDrawingOrder;
      for (const other of beside.slice(0, beside.indexOf(one))) other.baredIn = frames.next;
    }
  }

  /** Something comes that his last tap has asked for: until it is there, he needn't ask again, and spends nothing at its place. */
  expect(isComing: () => boolean): void {
    this.row?.awaited.push(isComing);
  }

  /** Once a frame. */
  update(): void {
    if (this.isWaiting) this.row!.awaitedUntil = clock.now;
  }

  /** Whether he has paused between two taps. What he was waiting for begins the pause anew; who still waits may ask again. */
  private hasPaused(from: number, to: number): boolean {
    return to - (this.isWaiting ? from : Math.max(from, this.row!.awaitedUntil)) > PAUSE;
  }

  private get isWaiting(): boolean {
    return this.row?.awaited.some((one) => one()) ?? false;
  }
}

const isNear = (one: Point, other: Point) => Math.hypot(one.x - other.x, one.y - other.y) <= BESIDE;
