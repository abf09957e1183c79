import { frames } from './frames.ts';

/**
 * Since which frame something has stood for the same thing to whoever looks at the screen. What it stands for in between,
 * while a frame is being prepared, nobody sees: a list may be emptied and filled again.
 */
export class Standing<What> {
  private now: What;
  private began: number;
  private changedIn = 0;
  /** As the last frame has shown it. */
  private seen: What;
  private seenSince: number;
  private readonly isSame: (one: What, other: What) => boolean;

  constructor(what: What, since: number, isSame: (one: What, other: What) => boolean) {
    this.now = this.seen = what;
    this.began = this.seenSince = since;
    this.isSame = isSame;
  }

  get since(): number {
    return this.began;
  }

  become(what: What): void {
    if (this.changedIn !== frames.next) {
      this.changedIn = frames.next;
      this.seen = this.now;
      this.seenSince = this.began;
    }
    this.now = what;
    this.began = this.isSame(this.seen, what) ? this.seenSince : frames.next;
  }
}
