/** As many as it takes to know since when something has been on the screen, for all who ask for half a second or a little more. */
const KEPT = 64;

/** When the last frames were drawn. What a player can have seen, and for how long, is reckoned by them. */
class Frames {
  /** The frame that is being prepared. */
  next = 1;
  private readonly times = new Float64Array(KEPT);

  /** It is on the screen, since this time of the frame clock. */
  drawn(time: number): void {
    this.times[this.next % KEPT] = time;
    this.next++;
  }

  /** Since when a frame has been on the screen: for ever if it is an old one, and never if it has yet to be drawn. */
  timeOf(frame: number): number {
    if (frame >= this.next) return Number.POSITIVE_INFINITY;
    return frame > 0 && frame > this.next - KEPT ? this.times[frame % KEPT]! : Number.NEGATIVE_INFINITY;
  }
}

export const frames = new Frames();
