/** As many as the quickest screens draw within some minutes: nobody taps on for longer without a pause. */
const KEPT = 2 ** 15;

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

  /** Since when a frame has been on the screen: never if it has yet to be drawn. Of an old one we know by when it was there. */
  timeOf(frame: number): number {
    if (frame >= this.next) return Number.POSITIVE_INFINITY;
    return frame > 0 ? this.times[Math.max(frame, this.next - KEPT) % KEPT]! : Number.NEGATIVE_INFINITY;
  }
}

export const frames = new Frames();
