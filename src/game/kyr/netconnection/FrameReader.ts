import { FrameError, readBody, readHead } from './frame.ts';

const NOTHING = new Uint8Array(0);
/**
 * So many frames whose bodies fail are searched for a good one that they may have swallowed. Until the line begins afresh,
 * further ones are skipped whole: every few bytes of a frame can pose as another, and each would be inflated.
 */
const SEARCHES = 3;

/**
 * Cuts what comes over one connection into inner messages, however it was split or joined on the way.
 *
 * A damaged frame is reported once. Reading goes on with the next frame that can be made out: frames lie at multiples of
 * 8 bytes, and a socket message begins with one unless it continues the last.
 */
export class FrameReader {
  /** Whether compressed frames are read. A few kB of them can be megabytes of work, so a server takes none. */
  inflates = true;
  private readonly take: (message: Uint8Array) => void;
  private readonly complain: (error: unknown) => void;
  /** The beginning of a frame whose end hasn't come yet, with room to grow. */
  private kept = NOTHING;
  private length = 0;
  /** How many bytes that frame needs before it is worth looking again. */
  private needed = 0;
  /** The last frame has failed. What follows may be no more than a piece of it. */
  private astray = false;
  private searches = 0;

  /** `take` gets each inner message, which stays valid; `complain` what was wrong with one that is lost. */
  constructor(take: (message: Uint8Array) => void, complain: (error: unknown) => void) {
    this.take = take;
    this.complain = complain;
  }

  push(bytes: Uint8Array): void {
    if (!bytes.length) return;
    if (!this.length || isWhole(bytes)) {
      if (this.length && !this.astray) this.complain(new Error('a frame was cut short'));
      this.clear();
      this.astray = false;
      this.searches = 0;
      this.read(bytes);
    } else {
      this.keep(bytes);
      if (this.length < this.needed) return;
      const joined = this.kept.subarray(0, this.length);
      this.clear();
      this.read(joined);
    }
  }

  private read(bytes: Uint8Array): void {
    for (let at = 0; at < bytes.length; ) {
      let message: Uint8Array;
      const head = readHead(bytes, at);
      try {
        if (typeof head === 'string') throw new FrameError(head);
        if (head?.compressed && !this.inflates) throw new FrameError('a compressed frame');
        if (!head || head.end > bytes.length) {
          this.needed = head ? head.end - at : 0;
          this.keep(bytes.subarray(at));
          return;
        }
        message = readBody(bytes, head);
        at = head.end;
        this.astray = false;
      } catch (error) {
        if (!this.astray) this.complain(error);
        this.astray = true;
        at = nextFrame(bytes, typeof head === 'object' && ++this.searches > SEARCHES ? head.end : at + 8);
        continue;
      }
      try {
        this.take(message);
      } catch (error) {
        this.complain(error);
      }
    }
  }

  private clear(): void {
    this.kept = NOTHING;
    this.length = 0;
    this.needed = 0;
  }

  private keep(bytes: Uint8Array): void {
    const length = this.length + bytes.length;
    if (length > this.kept.length) {
      const larger = new Uint8Array(length * 2);
      larger.set(this.kept.subarray(0, this.length));
      this.kept = larger;
    }
    this.kept.set(bytes, this.length);
    this.length = length;
  }
}

/** Whether a socket message is made of whole frames: then it doesn't continue anything. */
function isWhole(bytes: Uint8Array): boolean {
  let at = 0;
  while (at < bytes.length) {
    const head = readHead(bytes, at);
    if (typeof head !== 'object') return false;
    at = head.end;
  }
  return at === bytes.length;
}

/** The first place from `at` on where a frame can begin, or the end. */
function nextFrame(bytes: Uint8Array, at: number): number {
  while (at < bytes.length && typeof readHead(bytes, at, true) !== 'object') at += 8;
  return Math.min(at, bytes.length);
}
