import { clock } from '#engine';

/** A line that has been silent for a shorter time is never given up, in seconds. */
const PATIENCE = 45;
/** So many are left for what was sent while the page slept. */
const BACKLOG = 10;

/**
 * Notices that the net is gone though nobody has closed the line, as in a tunnel: the server's signs of life stay away. How
 * often it gives them is learned by listening; from a server that gives none, silence means nothing.
 *
 * A page that has slept in the background doesn't give it up at once: what has come meanwhile is heard only now.
 */
export class Pulse {
  /** How often something has come. */
  heard = 0;
  /** For how many seconds nothing has. */
  private silence = 0;
  private sinceBeat?: number;
  private longestGap = 0;
  private readonly lost: () => void;

  constructor(lost: () => void) {
    this.lost = lost;
  }

  /** A line has been opened. */
  begin(): void {
    this.silence = 0;
    this.sinceBeat = undefined;
    clock.loop(1000, this, this.tick);
  }

  end(): void {
    clock.cancel(this, this.tick);
  }

  /** Something has come, if only a part of a message. */
  hear(): void {
    this.heard++;
    this.silence = 0;
  }

  /** It was a sign of life. */
  beat(): void {
    this.longestGap = Math.max(this.longestGap, this.sinceBeat ?? 0);
    this.sinceBeat = 0;
  }

  private tick(): void {
    const patience = Math.max(PATIENCE, 2 * this.longestGap);
    const slept = Math.min(this.silence + clock.delta / 1000, patience - BACKLOG);
    this.silence = Math.max(this.silence + 1, slept);
    if (this.sinceBeat !== undefined) this.sinceBeat++;
    if (this.longestGap && this.silence >= patience) this.lost();
  }
}
